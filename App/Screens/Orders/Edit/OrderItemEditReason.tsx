import { StyleSheet, Text } from 'react-native';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useForm } from '@/Forms/useForm';
import { Texts } from '@/Theme/Themes';
import { type OrderItemChange, useSaveOrderItem } from './useSaveOrderItem';

type Values = { reason?: string };

const reasonFields = defineForm<Values>()({
  fields: [{ name: 'reason', type: 'note', placeholder: '请输入不超过50字的原因', maxLength: 50 }],
});

/** Why a line was changed, for those who have to approve it; then saves the change with which it was opened. */
export const OrderItemEditReason = withData([], function OrderItemEditReason({ route }) {
  const change = route.params as OrderItemChange;
  const form = useForm<Values>();
  const { submit, submitting } = useSaveOrderItem<Values>({
    form,
    changeOf: ({ reason }) => ({ ...change, reason }),
    // This screen closes together with the form of the line, below it.
    closes: [route.key, 1],
  });
  const Fields = createFormElement(form, reasonFields);
  return (
    <FormScreen title="填写变更原因" submit={submit} submitting={submitting}>
      <Text style={styles.text}>变更数量或价格需要重新审核，请输入变更原因（非必填）</Text>
      <Fields />
    </FormScreen>
  );
});

const styles = StyleSheet.create({
  text: { ...Texts.quiet, padding: 15, textAlign: 'center' },
});
