/*
 * Turns what the wizard has taken down of a purchase into the input of the mutation that creates
 * it. `baseInput` covers the general fields and `lineInput` the plain fields of a line;
 * `purchaseInput` spreads both and adds money, pictures, the automatic passing on and the goods.
 * Texts become numbers, choices become their values, and empty dates become null. The shipper is
 * read from `factoryShipperId` only where the type is "Factory"; with another type, or none,
 * `supplierId` is read.
 */
import type { CreateRawClothsReceptionPurchaseInput } from '@/Data/generated/graphql';
import { currencyToSend } from '@/Data/permits';
import { pictureUploads } from '@/Forms/fields/pictures';
import { labelsIn, valuesIn } from '@/Forms/recordOptions';
import { ownValues } from '@/Forms/wizard/flowDraft';
import { formatDate } from '@/Utilities/dates';
import { floatNumberToFixedInSubmit, getExchangeRate, wholeNumber } from '@/Utilities/numbers';
import type { Brought, PurchaseLine, PurchaseValue, TakenPurchase } from './purchaseValue';

/**
 * The form holds choices as plain strings where the schema has enums. The casts to its members
 * satisfy the compiler only and check nothing at run time.
 */
type Input = CreateRawClothsReceptionPurchaseInput;

/** What a new purchase and one that is edited say alike. */
export const baseInput = (purchase: PurchaseValue) => ({
  shipperType: (purchase.shipperType?.value ?? 'Supplier') as Input['shipperType'],
  shipperId: (purchase.shipperType?.value === 'Factory' ? purchase.factoryShipperId : purchase.supplierId)
    ?.value as string,
  buyerIds: valuesIn(purchase.buyerIds),
  trackerIds: valuesIn(purchase.trackerIds),
  note: purchase.note,
  spec: purchase.spec,
  taxRate: floatNumberToFixedInSubmit(purchase.taxRate, 2),
  orderId: purchase.orderId?.value,
  expectedArrivedAt: formatDate(purchase.expectedArrivedAt) || null,
  purchasedAt: formatDate(purchase.purchasedDate) || null,
  purchaseTypeId: purchase.purchaseTypeId?.value,
  tags: labelsIn(purchase.receptionTags),
});

export const lineInput = (line: Omit<PurchaseLine, 'id' | 'productVariant'>) => ({
  purchasedQuantity: floatNumberToFixedInSubmit(line.purchasedQuantity, 2) ?? 0,
  purchasedBatchCount: wholeNumber(line.batchCount),
  rawNum: line.rawNum,
  factoryNumber: line.factoryNumber,
});

/** What is sent to make a purchase, or to hand in a refused one again under its number. */
export function purchaseInput(
  { opened, ...taken }: TakenPurchase & { opened: Brought },
  currencies: Parameters<typeof currencyToSend>[0],
): Input {
  const purchase = taken.values;
  // Just "reaudit" adds the number and the flag. Any other type, also none at all, gives the input
  // of a plain new purchase.
  const isAgain = opened.receptionType === 'reaudit';
  const currency = purchase.currencyUnit?.value;
  // The order of the keys matters: `orderId` follows the spread of `baseInput` and overrides its
  // value, so the order the wizard was opened with wins over the one in the form. Quantities and
  // prices that convert to nothing are sent as 0.
  return {
    ...(isAgain && { number: opened.data?.number ?? 'new', reaudit: true }),
    ...baseInput(purchase),
    orderId: opened.orderId ?? purchase.orderId?.value,
    // A refused purchase keeps its currency, however many the company works in.
    currencyUnit: ((isAgain && currency) || currencyToSend(currencies, currency)) as Input['currencyUnit'],
    exchangeRate: getExchangeRate(purchase.exchangeRate),
    billingType: purchase.billingType?.value as Input['billingType'],
    images: pictureUploads(purchase.images),
    optionalValues: ownValues(taken),
    autoReceiving: purchase.autoReceiving,
    autoReceivingReceptionType: purchase.autoReceivingReceptionType
      ?.value as Input['autoReceivingReceptionType'],
    autoReceivingFactoryId: purchase.autoReceivingFactory?.value,
    autoReceivingWarehouseId: purchase.autoReceivingWarehouse?.value,
    autoReceivingHandledAt: formatDate(purchase.autoReceivingHandledAt) || null,
    autoSignReceived: purchase.autoSignReceived,
    autoReceivingNotifierIds: valuesIn(purchase.autoReceivingNotifierIds),
    autoReceivingImages: pictureUploads(purchase.autoReceivingImages),
    autoReceivingNote: purchase.autoReceivingNote,
    items: taken.lines.map((line) => ({
      ...lineInput(line),
      productVariantId: line.id,
      price: floatNumberToFixedInSubmit(line.price) ?? 0,
      quantityUnit: line.unit?.value as Input['items'][number]['quantityUnit'],
      moreOrLess: floatNumberToFixedInSubmit(line.moreOrLessWithMark?.value, 2),
      moreOrLessMark: line.moreOrLessWithMark?.mark?.value as Input['items'][number]['moreOrLessMark'],
    })),
  };
}
