/*
 * Turns an existing order into the starting values of a new one. valuesToCopy fills the head of
 * the form, and linesToCopy gives the product lines as an object keyed by variant id, so a variant
 * occurs once. Both only read the order they are given. The small helpers above them turn records
 * and labels into value and label pairs and let absent ones through as null, undefined or an empty
 * list.
 */
import type { OrderFragment } from '@/Data/generated/graphql';
import { labelStyleOption, namedOption } from '@/Forms/recordOptions';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, floatToPercent, numberText } from '@/Utilities/numbers';
import { moreOrLessMark } from '@/Utilities/optionConstants';
import { depositShares, type OrderType, type OrderValue } from '../orderValue';

type Named = Parameters<typeof namedOption>[0];

/**
 * Null stays null and undefined stays undefined; namedOption only sees a real record.
 */
const choice = (record: Named | null | undefined) => record && namedOption(record);
/**
 * The default covers undefined alone, as when there is no status history. A null list would still
 * reach map and throw.
 */
const choices = (records: readonly Named[] = []) => records.map(namedOption);
const labelled = (label: Label | null) =>
  label?.name ? { value: label.name, label: typeToLabel(label) } : undefined;

/** What a new order takes over from this one, apart from its lines. */
export function valuesToCopy(order: OrderFragment): OrderValue {
  const { orderType, receiver, address, addressText, invoiceTitle, lastStatusHistory, depositRecipe } = order;
  const { exchangeRate, currencyUnitLabel } = order;
  // A deposit recipe that is missing or switched off spreads to nothing, so its share keys are
  // absent altogether. One line that includes tax is enough to make the whole new order tax
  // inclusive.
  return {
    order_type: orderType ? { ...namedOption(orderType), data: orderType as Partial<OrderType> } : undefined,
    custom_init_status: choice(orderType?.orderStatuses.find(({ isInit }) => isInit)),
    variantCategory: labelled(order.variantCategoryLabel),
    billingType: labelled(order.billingTypeLabel),
    organization_id: choice(order.customer),
    organization_connector: choice(receiver),
    connector_phone: receiver?.mobile ? { value: receiver.mobile, label: receiver.mobile } : undefined,
    receiver_address: address && { value: address.id, label: addressText ?? '' },
    invoiceTitleId: invoiceTitle && { value: invoiceTitle.id, label: invoiceTitle.title },
    seller: choices(order.sellers),
    factory_attention: choices(order.factoryAttentions),
    warehouse_attention: choices(order.warehouseAttentions),
    orderTags: choices(order.tags),
    approver_ids: lastStatusHistory?.customApprovers.length
      ? choices(lastStatusHistory.customApprovers)
      : undefined,
    noticer_ids: choices(lastStatusHistory?.customNoticers),
    urgent: order.urgent,
    colorTag: labelled(order.colorTagLabel),
    currencyUnitAndExchangeRate: exchangeRate
      ? { picker: labelled(currencyUnitLabel), text: exchangeRate }
      : undefined,
    taxInclusive: order.items.some((item) => item.taxInclusive),
    depositSwitch: depositRecipe?.enabled,
    ...(depositRecipe?.enabled &&
      Object.fromEntries(depositShares.map((share) => [share, floatToPercent(depositRecipe[share])]))),
  };
}

/** A line as the form of a product line holds it. */
const lineOf = (item: OrderFragment['items'][0]) => ({
  ...item.productVariant,
  unit: labelled(item.quantityUnitLabel),
  price: item.price,
  tax_rate: numberText(item.taxRate),
  moreOrLessWithMark: item.moreOrLess
    ? {
        value: numberText(item.moreOrLess),
        mark: moreOrLessMark.find(({ value }) => value === item.moreOrLessMark),
      }
    : undefined,
  aliasName: item.aliasName,
  preCost: numberText(item.preCost),
  width: numberText(item.width),
  widthUnit: labelled(item.widthUnitLabel),
  gramWeight: numberText(item.gramWeight),
  gramWeightUnit: labelled(item.gramWeightUnitLabel),
  labelStyleIds: item.labelStyles.map(labelStyleOption),
  customValues: item.customValues,
});

/**
 * The lines that the new order starts with, by variant: several of one variant become one. Metres and kilograms have no
 * sum: that quantity is left to the user.
 */
export const linesToCopy = ({ items }: OrderFragment) =>
  Object.fromEntries(
    items.map((item) => {
      // Each line of a variant works out the same group and the same result. Object.fromEntries
      // keeps one entry per key, so the repeats collapse without harm.
      const { id } = item.productVariant;
      const same = items.filter(({ productVariant }) => productVariant.id === id);
      const hasSum = same.every(({ quantityUnit }) => quantityUnit === item.quantityUnit);
      const sum = same.reduce((total, { quantity }) => total + quantity, 0);
      // Rolls are added whatever the units are, and a line without a count adds 0. A total of 0
      // becomes undefined, not the text "0".
      const rolls = same.reduce((total, { batchCount }) => total + (batchCount ?? 0), 0);
      // Lines of 100 and 50 metres give 150; 100 metres and 20 kilograms give 0.
      const quantity = hasSum ? floatNumberToFixed(sum) : 0;
      // Price, tax and the rest come from the first line of the variant: with prices 10 and 12 the
      // new line has 10. The group holds at least the current item, so its first element exists.
      return [id, { ...lineOf(same[0]!), quantity, batch_count: rolls ? String(rolls) : undefined }];
    }),
  );
