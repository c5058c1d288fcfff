/*
 * Edits the head of an existing order: contact, address, attentions, colour tag, due date and
 * currency. The loaded order fills the form through valuesOf, and the screen hands the customer,
 * the currency settings and the price permission to the fields as host. On submit, keepsNumbers
 * may first ask for confirmation of a currency change, and then send turns the choices back into
 * ids, labels and dates for the update. Prices of the lines are never converted here.
 */
import { DateField } from '@/Components/Dates/DateField';
import type { ColorTag, CurrencyUnit, OrderForUpdateOrderQuery } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { fetchCurrencySetting, orderItemPermission } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { factoryAttention, warehouseAttention } from '@/Forms/fields/attentions';
import { type Currencies, currencyFields } from '@/Forms/fields/CurrencyField';
import { labelsIn, namedOption, unitOption } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { formatDate, toDate } from '@/Utilities/dates';
import { linePrice } from '@/Utilities/figure';
import { getExchangeRate } from '@/Utilities/numbers';
import { colorTag } from '@/Utilities/optionConstants';
import { getAddressText } from '@/Utilities/texts';
import { fetchOrderForUpdateOrder } from '../orderLookupQueries';
import { updateOrder } from '../queries';

type Order = NonNullable<OrderForUpdateOrderQuery['order']>;

type Values = {
  /**
   * Undefined and null both count as no choice when the form is sent.
   */
  organization_connector?: Choice | null;
  receiver_address?: Choice | null;
  factory_attention?: readonly Choice[];
  warehouse_attention?: readonly Choice[];
  colorTag?: Choice | null;
  delivery_date?: Date;
  currencyUnit: Choice | null | undefined;
  /** How much of the company's main currency one is worth. */
  exchangeRate: string;
};

/**
 * Facts that the fields can't find in the form's own values. The screen supplies them as host, and
 * the field definitions read them with getProps.
 */
type Host = Currencies & {
  customer?: Order['customer'];
  /** The order has prices that the user doesn't see, and so couldn't give anew. */
  hidesPrices: boolean;
};

/**
 * Used for the current address as well as for the list to choose from, so that both have the same
 * value and wording.
 */
const addressOption = (address: NonNullable<Order['address']>) => ({
  value: address.id,
  label: getAddressText(address),
});

const orderBaseEditFormDefinition = defineForm<Values>()({
  composeGpl: [props<Host>()],
  layout: [
    [
      'organization_connector',
      'receiver_address',
      'factory_attention',
      'warehouse_attention',
      'colorTag',
      'delivery_date',
    ],
    ['currencyUnit', 'exchangeRate'],
  ],
  fields: [
    {
      name: 'organization_connector',
      label: '联系人',
      type: 'choice',
      // Only contacts of the order's own customer are offered. An order without a customer has an
      // empty list, not an error.
      options: ({ getProps }) => getProps('customer')?.contacts.map(namedOption) ?? [],
    },
    {
      name: 'receiver_address',
      label: '收货地址',
      type: 'choice',
      options: ({ getProps }) => getProps('customer')?.addresses.map(addressOption) ?? [],
    },
    { name: 'factory_attention', ...factoryAttention },
    { name: 'warehouse_attention', ...warehouseAttention },
    {
      name: 'colorTag',
      label: '颜色标签',
      placeholder: '请填写颜色标签',
      type: 'choice',
      options: colorTag as readonly Choice[],
    },
    {
      name: 'delivery_date',
      label: '预计交付时间',
      placeholder: '请选择预计交付时间',
      // The earliest date is taken anew at each render, so it is the present moment and not the
      // time when the module was loaded.
      render: ({ input }) => <DateField {...input} title={input.label} mode="date" minDate={new Date()} />,
    },
    {
      ...currencyFields.currencyUnit,
      name: 'currencyUnit',
      isLocked: ({ getProps }) => getProps('hidesPrices'),
    },
    currencyFields.exchangeRate,
  ],
});

/**
 * These values have to take the same form as the options of their fields. An order without an
 * exchange rate starts with an empty text.
 */
const valuesOf = (order: Order) => ({
  organization_connector: order.receiver && namedOption(order.receiver),
  receiver_address: order.address && addressOption(order.address),
  factory_attention: order.factoryAttentions.map(namedOption),
  warehouse_attention: order.warehouseAttentions.map(namedOption),
  delivery_date: toDate(order.dueAt),
  currencyUnit: unitOption(order.currencyUnitLabel),
  exchangeRate: String(order.exchangeRate ?? ''),
});

/** Asks before the price of each line is taken for one in another currency: the number stays. */
function keepsNumbers(order: Order | null | undefined, currency: Choice | null | undefined) {
  // Lines without a price, or with a price of 0, don't count: a new currency changes nothing about
  // them.
  const priced = order?.items.filter(({ price }) => price) ?? [];
  // Undefined means that there is nothing to ask. That is so when no currency is chosen, when it
  // is the one the order has already, or when no line is priced.
  if (!currency || currency.value === order?.currencyUnitLabel.name || !priced.length) return undefined;
  // The new currency takes the place of the line's own for display, so a line at 29.6 is listed as
  // 29.6 in the new currency. That is what it will mean after saving.
  const currencyUnitLabel = { name: currency.value, zh_CN: currency.label };
  const prices = priced.map((line) => {
    const { name, variantCode } = line.productVariant ?? {};
    // Filtering first avoids a stray space when the name or the code is missing.
    const goods = [name, variantCode].filter(Boolean).join(' ');
    return `${goods}：${linePrice({ ...line, currencyUnitLabel }, line.price, '/')}`;
  });
  return {
    title: '单价不会换算',
    message: `数字不变，改按${currency.label}计价：\n${prices.join('\n')}\n保存后请逐项修改。`,
    confirm: '仍要修改',
  };
}

/** Puts right where an order goes, what to mind about it, when it is due, and its currency. */
export const UpdateOrder = withData(
  [fetchOrderForUpdateOrder, updateOrder, fetchCurrencySetting, orderItemPermission],
  function UpdateOrder({ orderForUpdateOrder, updateOrder, currencySetting, orderItemPermission, route }) {
    const { order } = orderForUpdateOrder;
    const form = useEditForm<Values, OrderForUpdateOrderQuery>(
      orderForUpdateOrder,
      ({ order }) => order && valuesOf(order),
    );
    const mainCurrencyUnit = currencySetting.mainCurrencyUnit?.val;

    const sending = useSubmit({
      form,
      // The comparison is with the order as loaded, so choosing another currency and then going
      // back to the first one asks nothing.
      check: ({ currencyUnit }) => keepsNumbers(order, currencyUnit),
      // An emptied contact, address or date is sent as null, since undefined would drop out of the
      // request. Currency and rate go together or not at all. For the main currency the rate is 1
      // whatever the field still holds, so a leftover 7.1 is not sent.
      send: ({ currencyUnit, exchangeRate, ...values }) =>
        updateOrder({
          variables: {
            input: {
              id: paramsOf<'UpdateOrder'>(route).data.id,
              receiverId: values.organization_connector?.value ?? null,
              addressId: values.receiver_address?.value ?? null,
              factoryAttentions: labelsIn(values.factory_attention),
              warehouseAttentions: labelsIn(values.warehouse_attention),
              dueAt: formatDate(values.delivery_date) || null,
              colorTag: (values.colorTag?.value as ColorTag) ?? undefined,
              ...(currencyUnit && {
                currencyUnit: currencyUnit.value as CurrencyUnit,
                exchangeRate: currencyUnit.value === mainCurrencyUnit ? 1 : getExchangeRate(exchangeRate),
              }),
            },
          },
        }),
      success: '更新成功',
    });

    // The currency is locked only if the user may not view prices and at least one line has a
    // price. An order without prices stays open to a change of currency.
    return (
      <FormScreen
        title="编辑订单"
        fields={orderBaseEditFormDefinition}
        host={{
          customer: order?.customer,
          hidesPrices:
            !isPermitted(orderItemPermission, 'view_price') && !!order?.items.some(({ price }) => price),
          multiCurrency: !!currencySetting.multiCurrency?.flag,
          mainCurrency: mainCurrencyUnit,
        }}
        query={orderForUpdateOrder}
        {...sending}
      />
    );
  },
);
