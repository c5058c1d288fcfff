/*
 * Puts together the screen on which one line of goods is filled in. What it was opened with
 * narrows the choice of variants and settles whether the line is new or edited. `useLineStep`
 * supplies the form and both ways of submitting; the fields are built around that same form, so
 * what is typed reaches the submit handlers.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { withData } from '@/Data/withData';
import { createFormElement } from '../createFormElement';
import { FormProgressBar } from '../FormProgressBar';
import { FormScreen } from '../FormScreen';
import { lineDraft } from '../productLine/lineDrafts';
import { useLineStep } from '../productLine/useLineStep';
import { goodsLineFields } from './goodsLineFields';
import {
  type GoodsLine,
  type GoodsValues,
  goodsLinesOf,
  goodsText,
  goodsValuesOf,
  isUntouched,
} from './goodsLines';

/** The step `product` of the flows that only move goods. They keep what is under way in `orderDraft`. */
export const GoodsLineStep = withData([], function GoodsLineStep(screen) {
  const { goBackAfterSubmit, variantCategory, batchCategory, warehouseId } = screen.route.params ?? {};
  // The form and the draft differ in shape, so the hook gets the conversions both ways. `linesOf`
  // gives one line per chosen variant, each with the whole quantity: two variants with 30 become
  // two lines of 30.
  const { form, submit, submitAndContinue } = useLineStep<GoodsValues, GoodsLine>({
    screen,
    draft: lineDraft(undefined),
    linesOf: goodsLinesOf,
    valuesOf: goodsValuesOf,
    textOf: goodsText,
    isUntouched,
  });
  const Fields = createFormElement(form, goodsLineFields);
  return (
    <FormScreen
      inHeader
      title={goBackAfterSubmit ? '编辑产品' : '添加产品'}
      action={goBackAfterSubmit ? '保存' : '提交'}
      onAction={submit}
    >
      <FormProgressBar total={2} current={2} />
      <Fields variantCategory={variantCategory} batchCategory={batchCategory} warehouseId={warehouseId} />
      <View style={styles.more}>
        <Button
          title=" 继续添加产品 "
          look="ghost"
          icon="ios-add-circle-outline"
          onPress={() => submitAndContinue()}
        />
      </View>
    </FormScreen>
  );
});

const styles = StyleSheet.create({ more: { paddingHorizontal: 10 } });
