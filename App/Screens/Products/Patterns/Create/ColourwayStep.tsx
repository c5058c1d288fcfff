import { uuid } from 'expo';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { FormScreen } from '@/Forms/FormScreen';
import { isEmpty } from '@/Forms/form';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import factoryPatternFormDraft from '@/Store/Drafts/factoryPatternFormDraft';
import { navigate, returnTo } from '@/Store/navigation';
import { useAppDispatch } from '@/Store/store';
import { type Colourway, colourwayFields } from '../colourway';
import type { DraftColourway } from './patternDraft';

/** The second step of a new pattern takes its colourways down one by one. */
export const ColourwayStep = withData([], function ColourwayStep({ route }) {
  const { goBackAfterSubmit, data, ...params } = route.params ?? {};
  const { id, ...values }: Partial<DraftColourway> = data ?? {};
  const dispatch = useAppDispatch();
  const form = useForm<Colourway>(values);

  /** The colourway in the form. Who comes back from the preview to change it doesn't get a second one. */
  const shown = useRef(id);
  const added = useRef(false);
  const save = (colourway: Colourway) => {
    shown.current ??= uuid.v4();
    dispatch(factoryPatternFormDraft.factoryPatternFormSaveProduct({ ...colourway, id: shown.current }));
  };

  const leadOn = () => {
    if (goBackAfterSubmit) returnTo('result');
    else navigate('result', params);
  };
  const startNext = () => {
    shown.current = undefined;
    added.current = true;
    form.resetFields();
  };
  const finish = useSubmit<Colourway, void>({ form, send: save, leave: leadOn });
  const addAnother = useSubmit<Colourway, void>({ form, send: save, leave: startNext });

  const submit = () => {
    // Who has asked for one more colour and then has none is done all the same.
    const isBlank = added.current && Object.values(form.getFieldsValue()).every(isEmpty);
    return isBlank ? leadOn() : finish.submit();
  };

  const Fields = createFormElement(form, colourwayFields);
  return (
    <FormScreen
      inHeader
      title={goBackAfterSubmit ? '编辑颜色' : '添加颜色'}
      action={goBackAfterSubmit ? '保存' : '提交'}
      onAction={submit}
    >
      <FormProgressBar total={2} current={2} />
      <Fields />
      <View style={styles.more}>
        <Button
          title=" 继续添加颜色规格 "
          look="ghost"
          icon="ios-add-circle-outline"
          onPress={() => addAnother.submit()}
        />
      </View>
    </FormScreen>
  );
});

const styles = StyleSheet.create({ more: { paddingHorizontal: 10 } });
