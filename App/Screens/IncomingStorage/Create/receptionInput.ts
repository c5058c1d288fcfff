/*
 * Turns the values of the base form and the lines into the input of the mutation. Choices are held
 * as options with label and value, and just their values go out. What belongs to the whole
 * reception but is kept per item, the production plan, is copied onto each line. A warehouse and a
 * pattern on every line must be there beforehand, as both are read without a check.
 */
import type { CreateReceptionInput } from '@/Data/generated/graphql';
import { currencyToSend } from '@/Data/permits';
import { quantityOf, variantOf } from '@/Forms/productLine/lineTotals';
import { valuesIn } from '@/Forms/recordOptions';
import { formatTime } from '@/Utilities/dates';
import { getExchangeRate, wholeNumber } from '@/Utilities/numbers';
import { lineInput } from '../lineFields';
import { isNumbered, type TakenReception } from './receptionValue';

type Input = CreateReceptionInput;

/** What is sent to make a reception. */
export function receptionInput(
  { values: reception, lines }: TakenReception,
  currencies: Parameters<typeof currencyToSend>[0],
): Input {
  // The casts only satisfy the compiler; no value is tested here. Without a usable rate 1 is sent.
  // An unset split or an empty time becomes undefined, while a split of false is kept.
  return {
    currencyUnit: currencyToSend(currencies, reception.currencyUnit?.value) as Input['currencyUnit'],
    exchangeRate: getExchangeRate(reception.exchangeRate) ?? 1,
    factoryId: reception.factory_id?.value,
    supplierId: reception.supplierId?.value,
    receptionType: reception.reception_type?.value as Input['receptionType'],
    qc: reception.qc?.value,
    orderId: reception.order_index?.value,
    warehouseId: reception.warehouse_id!.value,
    trackerId: reception.tracker_id?.value,
    noticerIds: valuesIn(reception.noticerIds),
    split: reception.split ?? undefined,
    refundId: reception.refund_id?.value,
    purchaseRefundId: reception.purchase_refund_id?.value,
    colorTag: reception.colorTag?.value as Input['colorTag'],
    notes: reception.notes,
    arrivedAt: formatTime(reception.arrivedAt) || undefined,
    variantCategory: reception.variantCategory?.value as Input['variantCategory'],
    items: lines.map((line) => {
      // The number is taken out so that lineInput doesn't get it, and put back only for a numbered
      // reception; one typed before the mode changed is thus not passed on from here.
      const { dyeVatNumber, ...rolls } = line;
      // Order matters: the null coefficient comes first so that lineInput may replace it, and the
      // fields after lineInput win over its own.
      return {
        conversionCoefficient: null,
        ...lineInput(rolls),
        ...(isNumbered(reception) && { dyeVatNumber }),
        productionId: reception.production_sn?.value,
        productVariantId: variantOf(line)!.value,
        quantity: quantityOf(line),
        quantityUnit: line.unit?.value as Input['items'][number]['quantityUnit'],
        batchCount: wholeNumber(line.batch_count),
        dyeVatCount: wholeNumber(line.vat_count),
        aliasName: line.aliasName,
        sellerIds: valuesIn(line.seller),
      };
    }),
  };
}
