/*
 * Turns the values and lines of the draft into the input that creates an order. `orderInput`
 * converts the order itself and calls `itemOf` for its lines; `isSameLine` uses the same
 * conversion to compare two lines, so a field added to `itemOf` also counts in that comparison.
 * Nothing is stored or sent here.
 */
import type { CreateOrderInput, CurrencyUnit } from '@/Data/generated/graphql';
import { currencyToSend } from '@/Data/permits';
import { variantOf } from '@/Forms/productLine/lineTotals';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import { labelsIn, valuesIn } from '@/Forms/recordOptions';
import { lineInput, ownValues } from '@/Forms/wizard/flowDraft';
import { formatDate } from '@/Utilities/dates';
import {
  floatNumberToFixed,
  floatNumberToFixedInSubmit,
  getExchangeRate,
  wholeNumber,
} from '@/Utilities/numbers';
import { sameValue } from '@/Utilities/sameValue';
import { depositShares, type OrderValue } from '../orderValue';
import type { TakenOrder } from './orderFlowDraft';

type Input = CreateOrderInput;

type Around = {
  currencies: Parameters<typeof currencyToSend>[0];
  /** Of the type of the order: the company's own fields of a line. */
  customAttrs: readonly { id: string }[];
  offerId?: string;
};

/**
 * Whether tax is included is taken from the order, not from the line, so the items of one order
 * agree in it; unset becomes false.
 */
const itemOf = (
  line: ProductLine,
  { taxInclusive }: OrderValue,
  { customAttrs }: Pick<Around, 'customAttrs'>,
): Input['items'][number] => ({
  ...lineInput(line, customAttrs),
  batchCount: wholeNumber(line.batch_count),
  preCost: floatNumberToFixedInSubmit(line.preCost, 2),
  taxInclusive: !!taxInclusive,
  width: line.width,
  widthUnit: line.widthUnit?.value as Input['items'][number]['widthUnit'],
  gramWeight: line.gramWeight,
  gramWeightUnit: line.gramWeightUnit?.value as Input['items'][number]['gramWeightUnit'],
  labelStyleIds: valuesIn(line.labelStyleIds),
});

/** Whether two lines order the same: a form writes its line anew, and each time a little differently. */
export const isSameLine = (one: ProductLine | undefined, other: ProductLine | undefined) => {
  // Both lines are converted with an empty order and no custom attributes, so that only what the
  // lines themselves hold can differ. A line without a variant isn't converted at all.
  const told = (line: ProductLine) => variantOf(line) && itemOf(line, {}, { customAttrs: [] });
  return !!one && !!other && sameValue(told(one), told(other));
};

/** What is sent to create an order. */
export function orderInput(taken: TakenOrder, around: Around): Input {
  // The order must have a type by now, as its id is read without a check. A typed order number is
  // sent only where no number type is chosen, and an empty one becomes undefined. JSON drops
  // undefined keys but keeps null, so a missing `dueAt` is sent as null while a missing
  // `orderedAt` isn't sent.
  const order = taken.values;
  const currency = order.currencyUnitAndExchangeRate;
  return {
    orderNumber: order.orderNumberType ? undefined : order.orderNumber || undefined,
    orderTypeId: order.order_type!.value,
    variantCategory: order.variantCategory?.value as Input['variantCategory'],
    initStatusId: order.custom_init_status?.value,
    customApproverIds: valuesIn(order.approver_ids),
    customNoticerIds: valuesIn(order.noticer_ids),
    customerId: order.organization_id?.value,
    receiverId: order.organization_connector?.value,
    addressId: order.receiver_address?.value,
    invoiceTitleId: order.invoiceTitleId?.value,
    sellerIds: valuesIn(order.seller),
    offerId: around.offerId,
    strikeOffId: order.strikeOff?.value,
    billingType: order.billingType?.value as Input['billingType'],
    currencyUnit: currencyToSend(around.currencies, currency?.picker?.value) as CurrencyUnit,
    exchangeRate: getExchangeRate(currency?.text),
    orderedAt: formatDate(order.order_date) || undefined,
    dueAt: formatDate(order.delivery_date) || null,
    urgent: !!order.urgent,
    qc: !!order.createQCTask,
    colorTag: order.colorTag?.value as Input['colorTag'],
    tags: labelsIn(order.orderTags),
    factoryAttentions: labelsIn(order.factory_attention),
    warehouseAttentions: labelsIn(order.warehouse_attention),
    depositRecipe: order.depositSwitch
      ? Object.fromEntries(depositShares.map((share) => [share, fraction(order[share])]))
      : undefined,
    optionalValues: ownValues(taken),
    items: taken.lines.map((line) => itemOf(line, order, around)),
  };
}

/**
 * The form holds percentages, the server gets shares of 1. Four decimals keep two of the
 * percentage: 33.33 becomes 0.3333.
 */
const fraction = (percent: OrderValue[(typeof depositShares)[number]]) =>
  floatNumberToFixed(Number(percent) / 100, 4);
