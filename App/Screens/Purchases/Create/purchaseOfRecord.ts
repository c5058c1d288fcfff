/*
 * Turns a purchase as the server gives it back into the values of the form. `valuesOfPurchase`
 * covers what can be edited, and `valuesOfRefused` builds on it with the money, the pictures and
 * the automatic passing on. Numbers become texts, dates become `Date` objects and related records
 * become options, the shapes that `baseInput` reads when the form is sent.
 */
import type { RawClothsReceptionFragment } from '@/Data/generated/graphql';
import { namedOption, unitOption } from '@/Forms/recordOptions';
import { toDate } from '@/Utilities/dates';
import { numberText } from '@/Utilities/numbers';
import { targets } from './purchaseBaseForm';
import type { PurchaseValue } from './purchaseValue';

type Purchase = RawClothsReceptionFragment;

/** The base information of a purchase that is there already, for the form that changes it. */
export function valuesOfPurchase(purchase: Purchase): PurchaseValue {
  const { shipperId, shipperName, shipperType, order, purchaseType } = purchase;
  // Without an id there is no option at all; a missing name alone leaves an option with an empty
  // label.
  const shipper = shipperId ? { value: shipperId, label: shipperName ?? '' } : undefined;
  // One shipper fills one of two fields, as its type says, and the other key stays absent. The
  // choice of field has to agree with `baseInput`, which picks the field by the same "Factory".
  return {
    shipperType: unitOption(purchase.shipperTypeLabel),
    [shipperType === 'Factory' ? 'factoryShipperId' : 'supplierId']: shipper,
    spec: purchase.spec,
    note: purchase.note,
    taxRate: numberText(purchase.taxRate),
    receptionTags: purchase.tags.map(namedOption),
    orderId: order && { value: order.id, label: order.orderNumber },
    purchaseTypeId: purchaseType && namedOption(purchaseType),
    expectedArrivedAt: toDate(purchase.expectedArrivedAt),
    purchasedDate: toDate(purchase.purchasedAt),
    buyerIds: purchase.buyers.map(namedOption),
    trackerIds: purchase.trackers.map(namedOption),
  };
}

/** The values of a purchase that was refused and is handed in again, with its money and what becomes of the goods. */
export const valuesOfRefused = (purchase: Purchase): PurchaseValue => ({
  ...valuesOfPurchase(purchase),
  billingType: purchase.billingTypeLabel && unitOption(purchase.billingTypeLabel),
  currencyUnit: unitOption(purchase.currencyUnitLabel),
  exchangeRate: numberText(purchase.exchangeRate),
  images: purchase.images.map(({ url }) => ({ url })),
  autoReceiving: purchase.autoReceiving,
  autoReceivingReceptionType: targets.find(({ value }) => value === purchase.autoReceivingReceptionType),
  autoReceivingFactory: purchase.autoReceivingFactory && namedOption(purchase.autoReceivingFactory),
  autoReceivingWarehouse: purchase.autoReceivingWarehouse && namedOption(purchase.autoReceivingWarehouse),
  autoSignReceived: purchase.autoSignReceived,
  autoReceivingHandledAt: toDate(purchase.autoReceivingHandledAt),
  autoReceivingNotifierIds: purchase.autoReceivingNotifiers.map(namedOption),
  autoReceivingImages: purchase.autoReceivingImages.map(({ url }) => ({ url })),
  autoReceivingNote: purchase.autoReceivingNote,
});
