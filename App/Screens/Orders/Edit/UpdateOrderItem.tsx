import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type { QuantityUnit } from '@/Data/generated/graphql';
import { isOn, isPermitted } from '@/Data/permits';
import { orderCustomAttrs } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { getSimpleInputFormField } from '@/Forms/customFields/getSimpleInputFormField';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { LabelStylesField } from '@/Forms/fields/LabelStylesField';
import { notNegative } from '@/Forms/fields/notNegative';
import { enumOptions, valuesIn } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { navigate } from '@/Store/navigation';
import { floatNumberToFixed, numberText, wholeNumber } from '@/Utilities/numbers';
import { orderItemEditAuditingSetting } from '../orderItemQueries';
import { orderItemPermission } from '../queries';
import { type OrderItemChange, useSaveOrderItem } from './useSaveOrderItem';

/** The line as the order's page hands it over. */
type Item = {
  id: string;
  quantity: number;
  quantityUnit: Choice;
  /** The texts of its units. */
  unit: string;
  price: number | null;
  priceUnit: string;
  batchCount: number | null;
  labelStyle: readonly Choice[];
  attrs: readonly { customAttr: { id: string }; value: string | null }[];
  onRefetch?: () => unknown;
};

type Values = {
  qty: string;
  batch_count?: string;
  price: string;
  quantityUnit: Choice;
  labelStyleIds?: readonly Choice[];
};

const orderItemEditFormDefinition = defineForm<Values>()({
  composeGpl: [fetchQuantityUnitTypes, props<{ data: Item; showPrice: boolean }>()],
  layout: [['qty', 'batch_count', 'price', 'quantityUnit', 'labelStyleIds']],
  fields: [
    {
      name: 'qty',
      label: '下单数量',
      type: 'number',
      required: true,
      rules: [notNegative('下单数量')],
      unit: ({ form, getProps }) => form.getFieldValue('quantityUnit')?.label ?? getProps('data').unit,
    },
    { name: 'batch_count', label: '匹数', type: 'digits' },
    {
      name: 'price',
      label: '下单金额',
      type: 'number',
      required: true,
      // A price for a meter would else be taken for that of a yard.
      unit: ({ form, getProps }) => {
        const { priceUnit, unit } = getProps('data');
        return priceUnit.replace(unit, form.getFieldValue('quantityUnit')?.label ?? unit);
      },
      showIf: ({ getProps }) => getProps('showPrice'),
    },
    {
      name: 'quantityUnit',
      label: '单位',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
    },
    {
      name: 'labelStyleIds',
      label: '不干胶样式',
      placeholder: '请选择不干胶样式',
      render: ({ input }) => <LabelStylesField {...input} />,
    },
  ],
});

const valuesOf = ({ attrs, ...item }: Item) => ({
  qty: numberText(item.quantity),
  price: numberText(item.price),
  batch_count: numberText(item.batchCount),
  quantityUnit: item.quantityUnit,
  labelStyleIds: item.labelStyle,
  ...Object.fromEntries(attrs.map(({ customAttr, value }) => [customAttr.id, value ?? undefined])),
});

/** Puts right how much of a line was ordered, at what price, and its labels. */
export const UpdateOrderItem = withData(
  [orderItemEditAuditingSetting, orderCustomAttrs, orderItemPermission],
  function UpdateOrderItem({ orderItemEditAuditingSetting, customAttrs, orderItemPermission, route }) {
    const data: Item = route.params!.data;
    const form = useForm<Values>(valuesOf(data));
    const attributes = customAttrs.customAttrs?.nodes;

    const changeOf = (values: Values): OrderItemChange => {
      const quantity = floatNumberToFixed(values.qty);
      // Who may not see the price leaves it as it is.
      const known = values.price ?? data.price;
      const price = known == null ? undefined : floatNumberToFixed(known, 4);
      const typed = values as unknown as Record<string, string | undefined>;
      return {
        id: data.id,
        labelStyleIds: valuesIn(values.labelStyleIds),
        batchCount: wholeNumber(values.batch_count),
        // Until it is known which there are, those that the line has stay.
        customValues: attributes
          ? attributes.map(({ id }) => ({ customAttrId: id, value: typed[id] ?? '' }))
          : data.attrs.map(({ customAttr, value }) => ({ customAttrId: customAttr.id, value: value ?? '' })),
        needUpdateOrderItemQuantity:
          quantity !== floatNumberToFixed(data.quantity) ||
          values.quantityUnit.value !== data.quantityUnit.value,
        needUpdateOrderItemPrice: price !== undefined && price !== floatNumberToFixed(data.price, 4),
        quantity,
        quantityUnit: values.quantityUnit.value as QuantityUnit,
        price,
      };
    };

    const { submit, submitting } = useSaveOrderItem<Values>({
      form,
      check: (values) => {
        const change = changeOf(values);
        const isPriced = change.needUpdateOrderItemQuantity || change.needUpdateOrderItemPrice;
        if (!isPriced || !isOn(orderItemEditAuditingSetting)) return true;
        navigate('OrderItemEditReason', { ...change, update: data.onRefetch });
        return false;
      },
      changeOf,
      refetch: data.onRefetch,
      closes: [route.key],
    });

    const Fields = createFormElement(form, orderItemEditFormDefinition);
    return (
      <FormScreen title="更新下单信息" action="提交产品信息" onAction={submit} busy={submitting}>
        <Fields
          data={data}
          showPrice={isPermitted(orderItemPermission, 'view_price')}
          fields={attributes?.map(getSimpleInputFormField)}
        />
      </FormScreen>
    );
  },
);
