import type { ReceptionItemFragment, ReceptionItemQuery } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, numberText, wholeNumber } from '@/Utilities/numbers';
import { updateReceptionItem } from '../changeQueries';
import { type LineValues, lineFields, lineInput, lineSettings, lineValues } from '../lineFields';
import { fetchReceptionItem } from '../queries';

type Values = LineValues & { qty: string; batch_count?: string; aliasName?: string };

const receptionItemInfoFormDefinition = defineForm<Values>()({
  composeGpl: [...lineSettings, props<{ item: ReceptionItemFragment }>()],
  fields: [
    {
      name: 'qty',
      label: '入仓数量',
      type: 'number',
      required: true,
      rules: [notNegative('入仓数量')],
      unit: ({ getProps }) => typeToLabel(getProps('item').quantityUnitLabel),
    },
    { name: 'batch_count', label: '入仓匹数', type: 'number', rules: [notNegative('入仓匹数')] },
    { name: 'aliasName', label: '款号' },
    { ...lineFields.dyeVatNumber, placeholder: '请填缸号' },
    lineFields.labelStyleIds,
    lineFields.grossWeightIncrement,
    lineFields.netWeightDecrement,
    lineFields.convertCoefficient,
  ],
});

const valuesOf = (item: ReceptionItemFragment) => ({
  ...lineValues(item),
  qty: numberText(item.receivedQuantity),
  batch_count: numberText(item.receivedBatchCount),
  aliasName: item.aliasName,
});

const inputOf = (values: Partial<Values>) => ({
  receivedQuantity: floatNumberToFixed(values.qty),
  receivedBatchCount: wholeNumber(values.batch_count),
  aliasName: values.aliasName,
  ...lineInput(values),
});

/** Puts right what has come of a line. */
export const ReceptionItemInfoEdit = withData(
  [...lineSettings, updateReceptionItem, fetchReceptionItem],
  function ReceptionItemInfoEdit({ updateReceptionItem, receptionItem, route, ...settings }) {
    const item: ReceptionItemFragment = paramsOf<'ReceptionItemInfoEdit'>(route).item;
    const missing = [
      settings.autoNetWeightSetting,
      settings.receptionLengthWeightCoefficientConvertSetting,
    ].find(({ setting }) => !setting);
    // Sent before it is known which fields there are, the line would lose its coefficient.
    const form = useEditForm<Values, ReceptionItemQuery>(
      { receptionItem: missing ? null : item, refetch: () => receptionItem.ask({ id: item.id }) },
      (held) => held.receptionItem && valuesOf(held.receptionItem),
    );
    const sending = useSubmit({
      form,
      send: (values) =>
        updateReceptionItem({ variables: { input: { id: item.id, ...form.changes(values, inputOf) } } }),
      success: '更新成功',
    });
    return (
      <FormScreen
        title="更新入仓信息"
        action="提交产品信息"
        fields={receptionItemInfoFormDefinition}
        host={{ item }}
        query={missing}
        {...sending}
      />
    );
  },
);
