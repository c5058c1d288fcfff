/*
 * Wires the making of a new order into the wizard that `defineFlow` builds: what it starts from,
 * its fields, its lines, the preview and the sending. The state they share lies in
 * `orderFlowDraft`. On the way from the fields to the lines, `mayGoOn` holds the terms kept in the
 * draft against the present ones and saves lines and terms anew; `check` then looks for what is
 * still lacking, and `send` gives the whole to `sendOrder`. What has been ordered leaves the cart,
 * also when only a part of a split order was made.
 */
import { fetchCurrentStaffSettingVisibility } from '@/Data/currentStaffQueries';
import { isPermitted } from '@/Data/permits';
import { type fetchCurrencySetting, orderItemPermission } from '@/Data/settingQueries';
import type { Data } from '@/Data/withData';
import { linesToKeep, pricedAnew } from '@/Forms/productLine/linesToKeep';
import { quantityOf, variantOf } from '@/Forms/productLine/lineTotals';
import { offerOf } from '@/Forms/productLine/offerOfDraft';
import { ProductItemFormScreen } from '@/Forms/productLine/ProductItemFormScreen';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import { stillLoading } from '@/Forms/stillLoading';
import { defineFlow } from '@/Forms/wizard/defineFlow';
import { fetchVariantPrices } from '@/Screens/Products/variantQueries';
import shoppingCart from '@/Store/shoppingCart';
import store from '@/Store/store';
import { getHiddenFields } from '@/Utilities/fields';
import { orderVisibility } from '@/Utilities/optionConstants';
import { asksTooMuch, type OrderValue } from '../orderValue';
import { fetchOrderTypes } from '../queries';
import { OrderPreview } from './OrderPreview';
import { orderBaseFormDefinition } from './orderBaseFormDefinition';
import { orderFlowDraft, termsOf } from './orderFlowDraft';
import { isSameLine } from './orderInput';
import { mayTakeSample } from './sampleLines';
import { orderSenders, sendOrder } from './sendOrder';
import { type Brought, startOrder } from './startOrder';

/** Why the server needn't be asked yet. */
function problemOf(lines: readonly ProductLine[], showPrice: boolean) {
  // An empty price is one that was asked for anew and not found; carts bring lines that never had any.
  const isUnpriced = ({ price }: ProductLine) => showPrice && price === '';
  // The first problem found is the one that is told. Only a price of '' counts as lacking: a line
  // whose price is undefined passes, and so does any price when the user may not see prices.
  if (lines.some((line) => !variantOf(line) || !quantityOf(line) || isUnpriced(line)))
    return '请填写完全产品的信息';
  // A unit that was never set passes here, since undefined isn't ''; only a unit whose value is
  // the empty string is refused.
  if (lines.some(({ widthUnit, gramWeightUnit }) => widthUnit?.value === '' || gramWeightUnit?.value === ''))
    return '请选择正确的门幅克重单位';
  return undefined;
}

/** Without them, dollars would pass for the company's own currency, and who sees prices for one who needn't fill them in. */
const termsLoading = (data: Data<readonly [typeof fetchCurrencySetting, typeof orderItemPermission]>) =>
  stillLoading(
    !data.currencySetting.multiCurrency && data.currencySetting,
    data.orderItemPermission.permission === undefined && data.orderItemPermission,
  );

/** Where the list shows new orders like this one. */
const listOf = ({ variantCategory, order_type: type }: OrderValue) => ({
  variantCategory: variantCategory?.value,
  orderTypeId: type?.value,
  orderStatusId: type?.data?.orderStatuses?.[0]?.id,
});

const outOfCart = (ids: string[]) => void store.dispatch(shoppingCart.removeSomeItems(ids, 'order'));

/** A new order. */
export const { Index, Dynamic, Product, Result } = defineFlow<Brought>()({
  draft: orderFlowDraft,
  data: [
    ...orderSenders,
    fetchOrderTypes,
    fetchCurrentStaffSettingVisibility,
    fetchVariantPrices,
    orderItemPermission,
  ],
  record: '订单',
  harm: '重复下单',
  owner: ({ organization_id }) => organization_id?.value,
  isSameLine,

  start: ({ opened, form }) => startOrder(opened, form),
  // The lines, the sample and the currency that were brought are left out, as `startOrder` would
  // write them into the draft once more. The customer goes along only with an offer.
  again: ({ offerId, customer, route, orderTypeId }) => ({
    ...(offerId && { offerId, customer }),
    route,
    orderTypeId,
  }),
  fields: orderBaseFormDefinition,
  host: ({ orderTypeId }, { currencySetting, viewerVisibility }) => {
    const visibility = viewerVisibility.viewer?.setting?.visibility ?? [];
    const unused = getHiddenFields(visibility, orderVisibility);
    // `takeCustomer` drops the values of all `unused` fields, so the two lists must stay apart. If
    // the settings hide `seller` and `taxInclusive`, both are in `unused`, but only `seller` is in
    // `hidden`.
    return {
      unused,
      // Whether prices include tax everybody has to know.
      hidden: unused.filter((name) => name !== 'taxInclusive'),
      multiCurrency: !!currencySetting.multiCurrency?.flag,
      mainCurrency: currencySetting.mainCurrencyUnit?.val,
      orderTypeId,
    };
  },
  // Whom the type of the order tells by itself is told all the same.
  keeps: ['noticer_ids'],
  // The loaded list comes first; the record held by the chosen option stands in while the list
  // isn't there or lacks that type.
  type: ({ order_type }, { orderTypes }) =>
    orderTypes.orderTypes?.find(({ id }) => id === order_type?.value) ?? order_type?.data,
  mayGoOn: async ({ values, now }, data) => {
    // Has to come before the terms are compared, because the main currency and the right to see
    // prices are read from these settings below.
    const waits = termsLoading(data);
    if (waits) return waits;
    if (asksTooMuch(values))
      return { at: 'depositPercentage', message: '定金、提货和尾款的付款比例合计不能超过 100%' };
    const { currencySetting, orderItemPermission, variantPrices } = data;
    // The terms as they were when the user last got past this point. The first time there are
    // none, so any chosen sample counts as new.
    const before = now.source?.terms ?? {};
    // Undefined when the sample is unchanged, brings no lines, or the user keeps the present ones;
    // the lines of the draft are then looked at instead.
    const ofSample = await mayTakeSample(values, before, now.lines.length);
    const asked = {
      formType: 'Order',
      category: values.variantCategory,
      terms: termsOf(values),
      before,
      mainCurrency: currencySetting.mainCurrencyUnit?.val,
      hidesPrices: !isPermitted(orderItemPermission, 'view_price'),
      askPrices: variantPrices.ask,
    } as const;
    const lines = await (ofSample ? pricedAnew(ofSample, asked) : linesToKeep(now.products, asked));
    // Leaves before the terms are saved: the next try still sees the old ones and finds the same
    // change again.
    if (!lines) return false;
    // Compares the objects themselves, not their content: the draft is written only when another
    // object comes back.
    if (lines !== now.products) orderFlowDraft.saveLines(lines);
    // Also notes a sample whose lines the user refused, so that the question isn't put again for
    // the same one.
    orderFlowDraft.saveSource('terms', termsOf(values));
    return true;
  },

  line: ProductItemFormScreen,
  forLines: ({ values }) => ({
    formType: 'Order',
    orderType: values.order_type,
    variantCategory: values.variantCategory?.value,
    customerId: values.organization_id?.value,
  }),

  Body: OrderPreview,
  // The settings come first: without them the flag of the currencies would read as unset, and a
  // missing currency would go unnoticed. The lines are looked at last.
  check: ({ values, lines }, data) =>
    termsLoading(data) ??
    (data.currencySetting.multiCurrency?.flag && !values.currencyUnitAndExchangeRate?.picker
      ? '请填写货币信息和汇率信息'
      : problemOf(lines, isPermitted(data.orderItemPermission, 'view_price'))),
  send: async (now, senders) => {
    // The callback runs when a split order was made only in part, just before `sendOrder` throws.
    // With lines a, b and c of which only a was ordered, a leaves draft and cart, and the next try
    // sends b and c.
    const answer = await sendOrder(now, senders, offerOf(now), (ids) => {
      // Of an order split into several, some may have been made already.
      for (const id of ids) orderFlowDraft.remove(id);
      outOfCart(ids);
    });
    // Reached only if nothing was thrown, so a failed order leaves its lines in the cart.
    outOfCart(Object.keys(now.products));
    return answer;
  },
  made: ({ made }) => made,
  // A single order opens by itself, in the screen for approval if it came with an error. Several
  // have no common detail, so the list opens, filtered to where they stand.
  opens: ({ orders, error }, { opened, values }) => {
    const single = opened.route === 'OrderDetail' ? 'NestedOrderDetail' : 'OrderDetail';
    return orders.length === 1
      ? [error ? 'AuditingOrderDetail' : single, { data: orders[0] }]
      : ['Order', { defaultFilterValue: listOf(values), title: values.order_type?.label }];
  },
});
