import { type ComponentRef, type ComponentType, useContext, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Sight } from '@/Components/KeyboardScrollView';
import type { Line } from '@/Store/Drafts/draftRules';
import type { Params } from '@/Store/navigation';
import { paramsOf } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import { createFormElement } from '../createFormElement';
import type { FormDefinition } from '../defineForm';
import { FormProgressBar } from '../FormProgressBar';
import { FormScreen } from '../FormScreen';
import type { Form } from '../form';
import { LineCount } from '../productLine/LineStep';
import { type LineScreen, useLineStep } from '../productLine/useLineStep';
import type { FlowDraft } from './flowDraft';

/** Whether it is a further line, and not the one for which the step was opened. */
export type Further = { isFurther?: boolean };

type Step<V extends object, L extends Line, H extends object> = Omit<
  Parameters<typeof useLineStep<V, L>>[0],
  'screen' | 'draft' | 'onSubmit'
> & {
  draft: FlowDraft<any, L>;
  /** The form of a line. What it takes from its host is what the flow gives `forLines`. */
  fields: FormDefinition<V, H>;
  /** Opens the screen on which missing goods are made, and takes them into the form; nothing where there is none. */
  creator?: (given: Params, form: Form<V>) => (() => void) | undefined;
};

/** A further line begins where its form does, and not at the button that the last one has ended with. */
function FromTop({ form }: { form: Form }) {
  const bringIntoSight = useContext(Sight);
  const top = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => bringIntoSight(top.current), [form]);
  return <View ref={top} />;
}

/**
 * The step of a create flow that takes lines, or changes one, with any form:
 * `lineStep({ draft, fields: goodsLineFields, ...goodsLines })` where goods are only moved.
 */
export function lineStep<V extends object, L extends Line, H extends object>({
  fields,
  creator,
  ...step
}: Step<V, L, H>): ComponentType<LineScreen> {
  return function LineStep(screen) {
    const { goBackAfterSubmit: isEdit, data: _, ...given } = paramsOf<'product'>(screen.route);
    const { form, count, submit, submitAndContinue } = useLineStep<V, L>({ ...step, screen });
    const [first] = useState(form);
    const Fields = createFormElement(form, fields) as ComponentType<Further>;
    const create = creator?.(given, form);
    return (
      <FormScreen
        inHeader
        title={isEdit ? '编辑产品' : '添加产品'}
        action={isEdit ? '保存' : '提交'}
        submit={submit}
      >
        <FromTop form={form} />
        <FormProgressBar total={2} current={2} />
        <LineCount inForm count={count} />
        <Fields {...given} isFurther={form !== first} />
        <View style={styles.more}>
          <Button
            title=" 继续添加产品 "
            look="ghost"
            icon="ios-add-circle-outline"
            onPress={sendsHere(() => submitAndContinue())}
            style={styles.button}
          />
          {create && <Button title="创建产品" look="ghost" onPress={create} style={styles.button} />}
        </View>
      </FormScreen>
    );
  };
}

const styles = StyleSheet.create({
  more: { flexDirection: 'row', gap: 10, paddingHorizontal: 10 },
  button: { flex: 1, paddingHorizontal: 8 },
});
