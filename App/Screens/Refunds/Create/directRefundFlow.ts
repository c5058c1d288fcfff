/*
 * Describes the making of a refund that hangs on a customer instead of a shipment, and lets
 * `defineFlow` turn the description into four screens. The entries share one draft: its form
 * values arrive as `values` and its products as `lines`. Values from the first form pass through
 * `forLines` to the product form, `head` and `card` sum everything up, and `check` guards what
 * `send` relies on. The currency settings are needed in nearly every step, so both `mayGoOn` and
 * `check` wait for them.
 */
import { currencyUnits } from '@/Data/enumQueries';
import type { QuantityUnit } from '@/Data/generated/graphql';
import { currencyToSend } from '@/Data/permits';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { currencyFields } from '@/Forms/fields/CurrencyField';
import { customerIdField } from '@/Forms/fields/customerFields';
import { keepsPrices } from '@/Forms/productLine/linesToKeep';
import {
  lineTotals,
  picturesOf,
  priceOf,
  quantityOf,
  quantityTotals,
  totalsOf,
  unitOf,
  variantOf,
} from '@/Forms/productLine/lineTotals';
import { ProductItemFormScreen } from '@/Forms/productLine/ProductItemFormScreen';
import { labelsIn } from '@/Forms/recordOptions';
import { stillLoading } from '@/Forms/stillLoading';
import { defineFlow } from '@/Forms/wizard/defineFlow';
import { flowDraft } from '@/Forms/wizard/flowDraft';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { formatDate } from '@/Utilities/dates';
import { getCurrencyUnit } from '@/Utilities/labels';
import { wholeNumber } from '@/Utilities/numbers';
import { createRefund } from '../queries';
import {
  noticersField,
  type RefundValues,
  reasonField,
  refundBase,
  returnedAtField,
  warehouseField,
} from './refundFields';

/**
 * A shipment would bring its own customer and currency; here the user chooses both.
 */
type DirectRefund = RefundValues & { customerId?: Choice | null; currencyUnit?: Choice | null };

/**
 * The flow and `keepsPrices` get this same object, so a change of currency is held against the
 * lines of this very draft.
 */
const draft = flowDraft<DirectRefund>('refundDirectlyFormDraft');

const fields = defineForm<DirectRefund>()({
  composeGpl: [fetchWarehouses, props<{ multiCurrency: boolean; mainCurrency?: string | null }>()],
  layout: [
    ['customerId', 'reason', 'warehouseId', 'returnedAt', 'noticerIds'],
    ['currencyUnit', 'exchangeRate'],
  ],
  fields: [
    customerIdField,
    reasonField,
    returnedAtField,
    warehouseField,
    noticersField,
    { ...currencyFields.currencyUnit, showIf: ({ getProps }) => getProps('multiCurrency') },
    {
      ...currencyFields.exchangeRate,
      // The main currency needs no rate. With CNY as main currency, USD shows the field and CNY
      // hides it; before a choice is made the value is `undefined`, which differs from CNY, so the
      // field shows.
      showIf: ({ form, getProps }) =>
        getProps('multiCurrency') && form.getFieldValue('currencyUnit')?.value !== getProps('mainCurrency'),
    },
  ],
});

/**
 * Both types are taken from the functions that use the values, so they follow when those change.
 */
type Currencies = Parameters<typeof currencyToSend>[0];
type Units = Parameters<typeof getCurrencyUnit>[1];

/** What the prices are in. */
const currencyText = (values: DirectRefund, currencies: Currencies, units: Units) =>
  currencies?.multiCurrency?.flag
    ? (values.currencyUnit?.label ?? '')
    : getCurrencyUnit(currencies?.mainCurrencyUnit?.val, units);

/** Goods that a customer sends back, without the shipment that they left with. */
export const { Index, Dynamic, Product, Result } = defineFlow<{ callback?: () => unknown }>()({
  draft,
  data: [createRefund, fetchCurrencySetting, currencyUnits],
  record: '退货单',
  title: '创建普通退货',
  harm: '重复退货',
  owner: ({ customerId }) => customerId?.value,
  // The goods of a draft that was left lying come back today.
  start: ({ form }) => form.setFieldsValue({ returnedAt: new Date() }),
  fields,
  // Settings that have not arrived look the same here as a single currency, which is why `mayGoOn`
  // holds the user back until they are there.
  host: (_, { currencySetting }) => ({
    multiCurrency: !!currencySetting.multiCurrency?.flag,
    mainCurrency: currencySetting.mainCurrencyUnit?.val,
  }),
  // `keepsPrices` is asked only when `stillLoading` has nothing to say, as `??` stops at the first
  // answer. The chosen currency matters to it because the prices of the lines are in that
  // currency.
  mayGoOn: ({ values }, { currencySetting }) =>
    stillLoading(!currencySetting.multiCurrency && currencySetting) ??
    keepsPrices(draft, values.currencyUnit),

  line: ProductItemFormScreen,
  // The product form gets plain ids instead of whole choices; either is `undefined` as long as
  // nothing is chosen.
  forLines: ({ values }) => ({
    formType: 'Refund',
    warehouseId: values.warehouseId?.value,
    customerId: values.customerId?.value,
  }),

  // `totalsOf` gets the same `false` as `lineTotals` in `card`. Change both together, or the sums
  // at the head no longer match those of the lines.
  head: ({ values, lines }, { currencySetting, currencyUnits }) => {
    const currency = currencyText(values, currencySetting, currencyUnits.__type?.enumValues);
    const { beforeTax, tax, total } = totalsOf(lines, false);
    return {
      title: values.customerId?.label,
      subtitle: `数量总计：${quantityTotals(lines)}`,
      images: lines.flatMap(picturesOf),
      rows: [
        ['税前应收', `${beforeTax} ${currency}`],
        ['税额小计', `${tax} ${currency}`],
        ['价税合计', `${total} ${currency}`],
        ['退货类型', '退货'],
        ['退货原因', values.reason],
        ['退货时间', formatDate(values.returnedAt)],
        ['仓库', values.warehouseId?.label],
        ['抄送人', labelsIn(values.noticerIds).join('，')],
      ],
    };
  },
  // The number of rolls is left out when it is empty, so the card shows no bare unit. The currency
  // comes from `currencyText`, as at the head, so the two texts agree.
  card: (line, { values }, { currencySetting, currencyUnits }) => ({
    details: [
      ['款号：', line.aliasName],
      ['坯布：', variantOf(line)?.data.rawCloth?.name],
    ],
    figures: [
      `数量：${quantityOf(line)} ${unitOf(line)}`,
      ...(line.batch_count ? [`匹数：${line.batch_count} 匹`] : []),
    ],
    currencyUnit: currencyText(values, currencySetting, currencyUnits.__type?.enumValues),
    totals: lineTotals(line, false),
  }),
  // `send` reads the variant of each line with `!`, so a line without one has to be stopped here.
  // The settings are waited for as well, since `currencyToSend` works out the currency from them.
  check: ({ lines }, { currencySetting }) => {
    if (!lines.every(variantOf)) return '请填写完全产品的信息';
    return stillLoading(!currencySetting.multiCurrency && currencySetting);
  },
  // No shipment tells how much the customer has.
  takes: () => [],
  // The customer takes the place that a shipment has in the other kind of refund, so `customerId`
  // must be filled by now. Each line names a product variant, as there is no shipped line to point
  // to.
  send: ({ values, lines }, { createRefund, currencySetting }) => {
    const input = {
      ...refundBase(values, currencyToSend(currencySetting, values.currencyUnit?.value)),
      refundableType: 'Customer' as const,
      refundableId: values.customerId!.value,
      items: lines.map((line) => ({
        productVariantId: variantOf(line)!.value,
        quantity: quantityOf(line),
        quantityUnit: line.unit?.value as QuantityUnit | undefined,
        price: priceOf(line),
        expectedBatchCount: wholeNumber(line.batch_count),
      })),
    };
    return createRefund({ variables: { input } });
  },
  made: ({ createRefund }) => createRefund.refund,
  // Whoever came with `from` gets `false`; only without it is the list of refunds named.
  opens: (_, { opened }) => !opened.from && ['Refunds'],
  success: '创建成功',
  // The opener may pass a function in the route's parameters; without one nothing is called.
  callback: ({ opened }) => opened.callback?.(),
});
