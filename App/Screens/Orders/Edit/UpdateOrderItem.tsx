/*
 * Lets a user correct one line of an order and routes the result by whether it needs a reason. The
 * line from the route becomes form texts in valuesOf, and changeOf turns the form back into one
 * OrderItemChange. Submitting then either saves that change through useSaveOrderItem or hands it
 * to the screen that asks for the reason. Both ways share the same form and the same changeOf, so
 * they can't disagree about what was changed.
 */
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type { QuantityUnit } from '@/Data/generated/graphql';
import { isOn, isPermitted } from '@/Data/permits';
import { orderCustomAttrs, orderItemPermission } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { getSimpleInputFormField } from '@/Forms/customFields/getSimpleInputFormField';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { LabelStylesField } from '@/Forms/fields/LabelStylesField';
import { notNegative } from '@/Forms/fields/notNegative';
import { enumOptions, valuesIn } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { navigate, paramsOf } from '@/Store/navigation';
import { floatNumberToFixed, numberText, wholeNumber } from '@/Utilities/numbers';
import {
  fetchOrderItemWithPreorder,
  fetchShipmentsOfLine,
  orderItemEditAuditingSetting,
} from '../orderItemQueries';
import { type LineToEdit, lineToEdit } from './lineToEdit';
import { type OrderItemChange, useSaveOrderItem } from './useSaveOrderItem';

/** The line as the order's page hands it over. */
type Item = LineToEdit;

type Values = {
  qty: string;
  batch_count?: string;
  price: string;
  /**
   * The label is shown behind the quantity and the price, while the value is what gets sent.
   */
  quantityUnit: Choice;
  /** That of the order, which a colleague may change meanwhile. */
  currency?: string;
  labelStyleIds?: readonly Choice[];
};

/**
 * The price goes with its unit and currency: after a switch from 米 to 码 the form asks for the
 * price again, and switching back restores 29.6. The currency is never shown, but it has to be a
 * field so that the price can name it and depend on it.
 */
const orderItemEditFormDefinition = defineForm<Values>()({
  composeGpl: [fetchQuantityUnitTypes, props<{ data: Item; showPrice: boolean }>()],
  layout: [['qty', 'batch_count', 'price', 'quantityUnit', 'labelStyleIds']],
  fields: [
    {
      name: 'qty',
      label: '下单数量',
      type: 'number',
      required: true,
      rules: [
        notNegative('下单数量'),
        { check: (typed) => floatNumberToFixed(typed) !== 0, message: '下单数量不能为 0' },
      ],
      unit: ({ form, getProps }) => form.getFieldValue('quantityUnit')?.label ?? getProps('data').unit,
      countedIn: 'quantityUnit',
    },
    { name: 'batch_count', label: '匹数', type: 'digits' },
    {
      name: 'price',
      label: '下单金额',
      type: 'number',
      required: true,
      // A price for a meter would else be taken for that of a yard.
      unit: ({ form, getProps }) =>
        [
          form.getFieldValue('currency'),
          form.getFieldValue('quantityUnit')?.label ?? getProps('data').unit,
        ].join('/'),
      goesWith: ['quantityUnit', 'currency'],
      isWithheld: ({ getProps }) => !getProps('showPrice'),
    },
    {
      name: 'quantityUnit',
      label: '单位',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
    },
    { name: 'currency', label: '货币单位', showIf: () => false },
    {
      name: 'labelStyleIds',
      label: '不干胶样式',
      placeholder: '请选择不干胶样式',
      render: ({ input }) => <LabelStylesField {...input} />,
    },
  ],
});

/**
 * The currency is the part of the price unit before the slash, so 美元/米 gives 美元. Custom attributes
 * lie flat beside the other values under their own ids, which is where changeOf looks them up
 * again.
 */
const valuesOf = ({ attrs, ...item }: LineToEdit) => ({
  qty: numberText(item.quantity),
  price: numberText(item.price),
  batch_count: numberText(item.batchCount),
  quantityUnit: item.quantityUnit,
  currency: item.priceUnit.split('/')[0],
  labelStyleIds: item.labelStyle,
  ...Object.fromEntries(attrs.map(({ customAttr, value }) => [customAttr.id, value ?? undefined])),
});

/**
 * Prices are cut to four decimals, so 29.60014 becomes 29.6001. An empty price has to become
 * undefined and not 0, as the change leaves an absent price alone.
 */
const pricedOf = ({ qty, quantityUnit, price }: Partial<Values>) => ({
  quantity: floatNumberToFixed(qty),
  quantityUnit: quantityUnit?.value as QuantityUnit,
  price: price ? floatNumberToFixed(price, 4) : undefined,
});

/** Puts right how much of a line was ordered, at what price, and its labels. */
export const UpdateOrderItem = withData(
  [
    orderItemEditAuditingSetting,
    orderCustomAttrs,
    orderItemPermission,
    fetchOrderItemWithPreorder,
    fetchShipmentsOfLine,
  ],
  function UpdateOrderItem({
    orderItemEditAuditingSetting,
    customAttrs,
    orderItem,
    shipmentsOfLine,
    route,
    ...rights
  }) {
    const { data } = paramsOf<'UpdateOrderItem'>(route);
    const form = useEditForm<Values, { line: LineToEdit | undefined }>(
      {
        line: data,
        // Passes through lineToEdit so that the fresh line has the same shape as the one from the
        // route. If no line comes back, valuesOf is not called.
        async refetch() {
          const line = (await orderItem.ask({ id: data.id })).orderItem;
          return { line: line ? lineToEdit(line) : undefined };
        },
      },
      ({ line }) => line && valuesOf(line),
    );
    // May be undefined, for example when the query fails; then no custom fields are drawn and
    // changeOf falls back on the attributes of the line itself.
    const attributes = customAttrs.customAttrs?.nodes;

    const changeOf = (values: Values): OrderItemChange => {
      // Who may not see the price leaves it as it is.
      const whole = form.whole(values);
      const typed = whole as Record<string, string | undefined>;
      // Compared by way of pricedOf, so the keys are quantity, quantityUnit and price, not the
      // field names such as qty.
      const changes = form.changes(values, pricedOf);
      return {
        id: data.id,
        labelStyleIds: valuesIn(whole.labelStyleIds),
        batchCount: wholeNumber(whole.batch_count),
        // Until it is known which there are, those that the line has stay.
        customValues: (attributes ?? data.attrs.map(({ customAttr }) => customAttr)).map(({ id }) => ({
          customAttrId: id,
          value: typed[id] ?? '',
        })),
        needUpdateOrderItemQuantity: 'quantity' in changes || 'quantityUnit' in changes,
        needUpdateOrderItemPrice: 'price' in changes,
        ...pricedOf(whole),
      };
    };

    const saving = useSaveOrderItem<Values>({ form, changeOf, closes: [route.key] });
    /** Whoever approves it reads why. */
    const explaining = useSubmit<Values, void>({
      form,
      // Saves nothing yet. The form has to stay open beneath the reason screen, hence no leaving
      // here.
      send: (values) => void navigate('OrderItemEditReason', changeOf(values)),
      leave: false,
    });
    // This call of changeOf only picks the way. With auditing on, going from 100 to 120 asks for a
    // reason, while going from 4 rolls to 5 is saved directly.
    const submit = () => {
      const change = changeOf(form.getFieldsValue() as Values);
      const isPriced = change.needUpdateOrderItemQuantity || change.needUpdateOrderItemPrice;
      return (isPriced && isOn(orderItemEditAuditingSetting) ? explaining : saving).submit();
    };

    const showPrice = isPermitted(rights.orderItemPermission, 'view_price');
    const isOnShipment = shipmentsOfLine.orderItem?.order.shipments.some(({ items }) =>
      items.some((line) => line.orderItem?.id === data.id),
    );
    // Goods already shipped take precedence over a shipment merely drawn up. The value may also be
    // false or undefined, which shows no notice.
    const staysPriced =
      data.shippedQuantity > 0
        ? '已发货部分的应收不变，请到出仓单修改'
        : isOnShipment && '该产品已开出仓单，改价后请核对出仓单上的单价';

    const Fields = createFormElement(form, orderItemEditFormDefinition);
    return (
      <FormScreen
        title="更新下单信息"
        notice={(showPrice && staysPriced) || undefined}
        action="提交产品信息"
        submit={submit}
        submitting={saving.submitting || explaining.submitting}
      >
        <Fields data={data} showPrice={showPrice} fields={attributes?.map(getSimpleInputFormField)} />
      </FormScreen>
    );
  },
);
