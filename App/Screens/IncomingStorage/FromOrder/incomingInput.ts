/*
 * Turns completed lines and the values of the order form into the inputs that create receptions.
 * `incomingInputs` groups the lines by order and factory, gives each group the shared values, and
 * has `itemOf` make an item of each line. `takenOfPlan` reckons what a line takes off its plan,
 * good and flawed together, while an item keeps the two apart.
 */
import type { CreateReceptionInput } from '@/Data/generated/graphql';
import { currencyToSend } from '@/Data/permits';
import { valuesIn } from '@/Forms/recordOptions';
import { formatTime } from '@/Utilities/dates';
import { floatNumberToFixed, getExchangeRate, wholeNumber } from '@/Utilities/numbers';
import { lineInput } from '../lineFields';
import { factoryOf, type Goods, type Incoming, isFromPlans, isOwn } from './incomingGoods';
import type { IncomingLine } from './incomingLineFields';
import type { IncomingValues } from './incomingOrderForm';

type Input = CreateReceptionInput;

/** Goods that go into the reception, with what was typed for them. */
export type Chosen = { goods: Goods; line: IncomingLine };

/** Good and flawed goods leave together. */
export const both = (good: string | undefined, flawed: string | undefined) =>
  floatNumberToFixed(floatNumberToFixed(good) + floatNumberToFixed(flawed));

/** What leaves the plan that has made the goods. */
export const takenOfPlan = ({ goods, line }: Chosen) => ({
  plan: goods,
  amount: { value: both(line.qty, line.expectedDefectiveQuantity), unit: line.unit },
  batchCount: both(line.batchCount, line.expectedDefectiveBatchCount),
});

/**
 * `lineInput` is spread first, so the fields below win where both set one. The id of the goods is
 * that of a plan or of an order line, and `isPlan` decides under which name it is sent.
 */
function itemOf({ goods, line }: Chosen, data: Incoming, sellerIds: string[]): Input['items'][number] {
  const isPlan = isFromPlans(data);
  return {
    ...lineInput(line),
    productVariantId: goods.productVariant.id,
    productionId: isPlan ? goods.id : undefined,
    orderItemId: isPlan ? (goods.orderItem?.id ?? data.orderItemId) : goods.id,
    sellerIds,
    quantity: floatNumberToFixed(line.qty),
    batchCount: wholeNumber(line.batchCount),
    expectedDefectiveQuantity: floatNumberToFixed(line.expectedDefectiveQuantity),
    expectedDefectiveBatchCount: wholeNumber(line.expectedDefectiveBatchCount),
    quantityUnit: line.unit?.value as Input['items'][number]['quantityUnit'],
    dyeVatCount: wholeNumber(line.dyeVatCount),
    aliasName: line.aliasName,
  };
}

/** What is sent to make the receptions: one for each order and each factory. */
export function incomingInputs(
  values: IncomingValues,
  chosen: readonly Chosen[],
  data: Incoming,
  currencies: Parameters<typeof currencyToSend>[0],
): Input[] {
  // What the company makes itself is there as soon as it is finished.
  const arrivedAt = values.arrivedAt ?? (isOwn(data) ? new Date() : undefined);
  const shared = {
    isBilling: !!values.isBilling,
    warehouseId: values.warehouseId.value,
    trackerId: values.trackerId.value,
    noticerIds: valuesIn(values.noticerIds),
    colorTag: values.colorTag?.value as Input['colorTag'],
    notes: values.notes,
    currencyUnit: currencyToSend(currencies, values.currencyUnit?.value) as Input['currencyUnit'],
    exchangeRate: getExchangeRate(values.exchangeRate) ?? 1,
    arrivedAt: formatTime(arrivedAt) || undefined,
    rawNum: values.rawNum,
  };
  const from = ({ goods }: Chosen) => ({
    orderId: data.split ? goods.order?.id : data.id,
    factoryId: factoryOf(goods, data, values.factoryId?.value),
  });
  // Map keys that are objects match by identity, so the pair is compared as text. Three lines of
  // orders A, A and B from one factory give two inputs. A group holds at least one line, which is
  // why `lines[0]` exists, and its order and factory hold for the whole group.
  return [...Map.groupBy(chosen, (one) => JSON.stringify(from(one))).values()].map((lines) => ({
    ...shared,
    ...from(lines[0]!),
    items: lines.map((line) => itemOf(line, data, valuesIn(values.sellerId))),
  }));
}
