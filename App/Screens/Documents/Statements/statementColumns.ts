/*
 * Builds the two lists of columns for statements, one for customers and one for those the company
 * pays, where a column holds its heading and a function that reads its cell from a transaction
 * line. A line may carry different nested items, so small readers try these in a fixed order and
 * the columns share them. The amount of a line is sorted by its detailedType into one of four
 * money columns, and the others show a dash. The totals run the same value functions again, so a
 * change to what a cell returns also changes the sum below it.
 */
import type { ReportColumn } from '@/Components/Reports/useShownColumns';
import type { TransactionFragment } from '@/Data/generated/graphql';
import { formatDate } from '@/Utilities/dates';
import { printed } from '@/Utilities/figure';
import { currencyValueToLabel, type Label, typeToLabel } from '@/Utilities/labels';
import {
  floatNumberToFixed,
  floatNumberToFixedForce,
  floatNumberToFixedInSubmit,
  type Numeric,
} from '@/Utilities/numbers';

// The columns of the statements, each with what it tells of a line. Both statements share this phone's choice of them by
// their names.

export type StatementColumn = ReportColumn & { value: (line: TransactionFragment) => unknown };

/**
 * Every falsy value turns into a dash, so 0, an empty string and false look the same as a missing
 * value. amountOf relies on this: a type that doesn't belong gives false, which ends up as '-'.
 */
const dash = (value: unknown) => value || '-';
/**
 * A missing person or name becomes an empty array, which flatMap drops, so no stray separator
 * appears between the others. An undefined list gives an empty string. Names that occur twice are
 * kept twice.
 */
const names = (people: readonly ({ name: string } | null | undefined)[] = []) =>
  people.flatMap((person) => person?.name ?? []).join('、');
/**
 * A count of 0 is treated like a missing one and gives the text of none, while a negative count is
 * kept: -3 gives "-3 匹 ".
 */
const rolls = (count: number | null | undefined, none = '-') => `${count ? `${count} 匹` : none} `;

/** The amount stands in the one column that its kind belongs to. */
const amountOf =
  (belongs: (type: string | null) => boolean, sign = 1) =>
  ({ detailedType, amount }: TransactionFragment) =>
    dash(belongs(detailedType) && sign * amount);

/**
 * These are the dataIndex values of the columns filled by amountOf, and both lists use the same
 * four. A further column of money gets a total only once its name stands here too.
 */
const sums = ['amount', 'itemsAmount', 'deduction', 'refund'];
export const isMoney = ({ dataIndex }: ReportColumn) => sums.includes(dataIndex);

/** What the columns of money come to. What was paid in advance counts once, when it is used. */
export function sumsOf(lines: readonly TransactionFragment[], columns: readonly StatementColumn[]) {
  // Only the totals skip these lines; their rows still show the amount. A Deposit of 500 stands in
  // the itemsAmount column, yet adds nothing to the sum below it.
  const counted = lines.filter(({ detailedType }) => detailedType !== 'Deposit');
  // Cells can hold '-', which Number turns into NaN and the || into 0. Cells of 100, '-' and 50
  // therefore come to 150.
  const total = ({ value }: StatementColumn) =>
    floatNumberToFixed(counted.reduce((sum, line) => sum + (Number(value(line)) || 0), 0));
  // The result is keyed by dataIndex and has no entry for a column that isn't money or wasn't
  // passed in.
  return Object.fromEntries(columns.filter(isMoney).map((column) => [column.dataIndex, total(column)]));
}

/**
 * The dash is decided on the figure after floatNumberToFixed, not on the raw remainder.
 */
const balance = ({ remainderAmount }: TransactionFragment) => dash(floatNumberToFixed(remainderAmount));

// Of customers

const itemOf = ({ shipmentItem, receptionItem, refundItem }: TransactionFragment) =>
  shipmentItem ?? receptionItem ?? refundItem;
/**
 * A refund leads back to the shipment it was made for. Reception items have no shipment, so the
 * cells read through here, such as contact and department, stay empty for them.
 */
const shipmentOf = ({ shipmentItem, refundItem }: TransactionFragment) =>
  shipmentItem ? shipmentItem.shipment : refundItem?.refund.shipment;
/**
 * A line without any item, such as a plain charge, can still name the product of its receivable.
 */
const soldProduct = (line: TransactionFragment) => itemOf(line)?.productVariant ?? line.receivable?.product;

/**
 * Shipments and refunds take the sellers from the shipment, receptions from the order behind their
 * item.
 */
const sellersOf = (line: TransactionFragment) => {
  // This returns even when the shipment names no sellers, so such a line never falls through to
  // the reception below.
  if (line.shipmentItem || line.refundItem) return names(shipmentOf(line)?.sellers);
  return names(line.receptionItem?.orderItem?.order.sellers);
};

/** What a factory has processed, in the unit of its bill. */
export const billedProcessing = (item: NonNullable<TransactionFragment['receptionItem']>) => ({
  quantity: floatNumberToFixed(item.detailQuantities.reduce((sum, each) => sum + each, 0)),
  quantityUnitLabel: item.financialQuantityUnitLabel ?? item.quantityUnitLabel,
});

/**
 * Goods that came back count against those delivered, so a refund of 12 is read as -12. The &&
 * passes 0 and null on without negating them, and the column then prints "0" for both.
 */
const quantityOf = ({ shipmentItem, receptionItem, refundItem }: TransactionFragment) => {
  if (shipmentItem) return shipmentItem.shippedQuantity;
  if (refundItem) return refundItem.cachedBatchQuantity && -refundItem.cachedBatchQuantity;
  // Only the first financial quantity is read; with an empty list the result is undefined.
  return receptionItem?.financialQuantities[0]?.detailAmount;
};

/**
 * With ?? a shipment count of 0 is kept and doesn't fall through to the other items. A refund of 3
 * rolls gives -3, which rolls prints with its sign.
 */
const countOf = ({ shipmentItem, receptionItem, refundItem }: TransactionFragment) =>
  shipmentItem?.batchCount ?? (refundItem ? -refundItem.cachedBatchCount : receptionItem?.detailBatchCount);

/** A price in the currency in which it was agreed, which is told where the sheet has another one. */
const agreed = (price: Numeric, own: Label | null | undefined, { currencyUnitLabel }: TransactionFragment) =>
  !price || !own || own.name === currencyUnitLabel.name ? price : `${price} ${typeToLabel(own)}`;

const priceOf = (line: TransactionFragment) => {
  const { shipmentItem, receptionItem, refundItem } = line;
  // Without an item there is no unit price to tell, so the formatting below is left out
  // altogether.
  if (!itemOf(line)) return '-';
  // A price of 0 is kept, since ?? passes over only null and undefined. The last fallback hands
  // '-' itself to the formatter.
  const price = floatNumberToFixedForce(
    shipmentItem?.price ?? refundItem?.price ?? receptionItem?.detailPrice ?? '-',
  );
  // Only shipments and refunds carry a currency of their own. For a reception this passes
  // undefined, and agreed then returns the price without a currency.
  return agreed(price, (shipmentItem ?? refundItem)?.currencyUnitLabel, line);
};

/**
 * These types have a money column of their own among the customer's columns. Whatever isn't
 * listed, a missing type included, falls into itemsAmount, so a new type shows up there until it
 * is added here and given its own column.
 */
const ownColumns = ['Receivable', 'RefundItem', 'Refund', 'Deduction'];

/**
 * Both lists end with these columns, so a change here reaches customers and payees alike.
 */
const last: StatementColumn[] = [
  { title: '备注', dataIndex: 'note', width: 150, value: ({ note }) => note },
  { title: '事由', dataIndex: 'reason', width: 150, value: ({ reason }) => reason },
  { title: '单据编号', dataIndex: 'payeeNumber', width: 150, value: ({ payeeNumber }) => payeeNumber },
  {
    title: '含税',
    dataIndex: 'taxInclusive',
    width: 80,
    // A missing value reads as 不含税, the same as false.
    value: ({ taxInclusive }) => (taxInclusive ? '含税' : '不含税'),
  },
];

/**
 * The tests of the four money columns exclude each other and leave no type out, so an amount is
 * shown in just one of them. Refunds are negated: an amount of -80 appears as 80 and enters its
 * total that way.
 */
export const customerColumns: StatementColumn[] = [
  { title: '客户', dataIndex: 'customer', width: 180, value: ({ transactionerName }) => transactionerName },
  { title: '日期', dataIndex: 'date', width: 110, value: ({ date }) => formatDate(date) },
  {
    title: '类型',
    dataIndex: 'type',
    width: 100,
    value: ({ detailedType, detailedTypeLabel, detailedTypeName }) =>
      detailedType === 'Refund' ? typeToLabel(detailedTypeLabel) : detailedTypeName,
  },
  {
    title: '订单号',
    dataIndex: 'order',
    width: 150,
    optional: true,
    // The order of the item itself comes first. The associated order serves lines that have no
    // item, or whose item has no order.
    value: (line) => itemOf(line)?.orderItem?.order.orderNumber ?? line.associatedOrder?.orderNumber,
  },
  { title: '销售', dataIndex: 'sellers', width: 120, value: sellersOf },
  {
    title: '联系人',
    dataIndex: 'contacts',
    width: 100,
    optional: true,
    value: (line) => shipmentOf(line)?.contact?.name,
  },
  {
    title: '部门',
    dataIndex: 'department',
    width: 120,
    optional: true,
    // Sellers without a department are dropped by names, and a department is named once for each
    // of its sellers.
    value: (line) => names(shipmentOf(line)?.sellers.map(({ department }) => department)),
  },
  {
    title: '大货/样品',
    dataIndex: 'shipmentBatchCategory',
    width: 100,
    optional: true,
    value: ({ shipmentItem }) => typeToLabel(shipmentItem?.shipment.batchCategoryLabel),
  },
  {
    title: '图片',
    dataIndex: 'image',
    type: 'image',
    width: 100,
    // The picture of the item itself is preferred to those of its variant. An empty array gives
    // undefined at index 0, so the search moves on to the next source.
    value: (line) => {
      const item = itemOf(line);
      const variant = item?.productVariant;
      return item?.images?.[0] ?? variant?.images[0] ?? variant?.availableImages[0];
    },
  },
  { title: '货号', dataIndex: 'productName', width: 130, value: (line) => dash(soldProduct(line)?.name) },
  { title: '品名', dataIndex: 'productTitle', width: 130, value: (line) => dash(soldProduct(line)?.title) },
  {
    title: '颜色',
    dataIndex: 'productVariantCode',
    width: 110,
    value: (line) => dash(itemOf(line)?.productVariant.variantCode),
  },
  {
    title: '款号',
    dataIndex: 'productAliasName',
    width: 110,
    // Reception items aren't asked here, so their cell stays empty.
    value: ({ shipmentItem, refundItem }) => (shipmentItem ?? refundItem)?.productVariant.product?.aliasName,
  },
  {
    title: '坯布',
    dataIndex: 'rawClothName',
    width: 130,
    value: (line) => dash(itemOf(line)?.productVariant.rawCloth?.name),
  },
  { title: '匹数', dataIndex: 'batchCount', width: 90, value: (line) => rolls(countOf(line)) },
  { title: '数量', dataIndex: 'quantityCount', width: 100, value: (line) => `${quantityOf(line) || 0}` },
  {
    title: '单位',
    dataIndex: 'unit',
    width: 70,
    value: (line) => typeToLabel(itemOf(line)?.quantityUnitLabel),
  },
  {
    title: '码数',
    dataIndex: 'quantityWithYard',
    width: 100,
    // As with the quantity, yards that came back are negative. The formatted figure is turned into
    // a number again so that it can be negated.
    value: ({ shipmentItem, refundItem }) =>
      shipmentItem?.shippedYard ||
      (refundItem?.quantityWithYard && -Number(floatNumberToFixedInSubmit(refundItem.quantityWithYard))),
  },
  { title: '单价', dataIndex: 'price', width: 100, value: priceOf },
  {
    title: '应收金额',
    dataIndex: 'amount',
    width: 120,
    value: amountOf((type) => type === 'Receivable' || type === 'RefundItem'),
  },
  {
    title: '回款金额',
    dataIndex: 'itemsAmount',
    width: 120,
    value: amountOf((type) => !ownColumns.includes(type ?? '')),
  },
  { title: '抵扣金额', dataIndex: 'deduction', width: 120, value: amountOf((type) => type === 'Deduction') },
  { title: '退款金额', dataIndex: 'refund', width: 120, value: amountOf((type) => type === 'Refund', -1) },
  { title: '余额', dataIndex: 'remainderAmount', width: 130, value: balance },
  { title: '账户', dataIndex: 'account', width: 130, value: ({ account }) => account?.name },
  ...last,
];

// Of those whom the company pays

const boughtItem = ({ rawClothsReceptionItem, purchaseRefundItem }: TransactionFragment) =>
  rawClothsReceptionItem ?? purchaseRefundItem;
/**
 * A financial quantity can point to a reception item or to a transfer of raw cloth, and the two
 * readers here each follow one of these paths.
 */
const processed = ({ financialQuantity }: TransactionFragment) => financialQuantity?.receptionItem;
const transferred = ({ financialQuantity }: TransactionFragment) =>
  financialQuantity?.rawClothsTransfer?.production;
/**
 * The payee can be of several types, and __typename both tells them apart and narrows the type so
 * that the fields of a Production can be read. sampleOf does the same for samples.
 */
const planOf = ({ payable }: TransactionFragment) =>
  payable?.payee?.__typename === 'Production' ? payable.payee : undefined;
const sampleOf = ({ payable }: TransactionFragment) =>
  payable?.payee?.__typename === 'Sample' ? payable.payee : undefined;

/** Where the goods of a line are told: on its own item, else on what it was billed for. */
const variantsOf = (line: TransactionFragment) => {
  const item = boughtItem(line);
  // The order sets the preference when several sources have a variant. Sources that are missing or
  // have no variant are dropped, and with an item of its own the line isn't looked up anywhere
  // else.
  const sources = item ? [item] : [processed(line), transferred(line), planOf(line), sampleOf(line)];
  return sources.flatMap((source) => source?.productVariant ?? []);
};

/**
 * Takes the first truthy reading rather than that of the first source, so a variant with an empty
 * title is passed over for the next one. Two cells of a row may thus come from different variants.
 */
const first = <Source, Value>(sources: readonly Source[], read: (source: Source) => Value) =>
  sources.map(read).find(Boolean);

/**
 * The unit has to match the figure in the quantity column, so it is searched from the item of the
 * line through the financial quantity to the plan or sample.
 */
const billedUnit = (line: TransactionFragment): string => {
  const item = boughtItem(line);
  if (item) return typeToLabel(item.quantityUnitLabel);
  const sample = sampleOf(line);
  const own: Label | null | undefined =
    processed(line)?.financialQuantityUnitLabel ?? line.financialQuantity?.quantityUnitLabel;
  if (own) return typeToLabel(own);
  // This comes after the units of the bill, so it counts only for samples that have no financial
  // unit.
  if (sample?.strikeOff?.strikeOffType?.default) return '套';
  return typeToLabel((planOf(line) ?? sample)?.quantityUnitLabel);
};

/**
 * The presence of a financial quantity decides which item is asked, with no fallback to the other.
 * One that points to a transfer therefore gives an empty cell, as does a quantity of 0.
 */
const receivedText = (line: TransactionFragment) => {
  const [came, bought] = [processed(line), line.rawClothsReceptionItem];
  if (line.financialQuantity) return came?.completedQuantity ? printed(came, 'completedQuantity') : '';
  return bought?.receivedQuantity ? printed(bought, 'receivedQuantity') : '';
};

/**
 * The processed item has only the bare currency value, so a label is put together here. Its name
 * must be that value, because agreed compares names to decide whether the currency is written
 * after the price.
 */
const agreedCurrency = (line: TransactionFragment): Label | null | undefined => {
  const unit = processed(line)?.currencyUnit;
  if (unit) return { name: unit, zh_CN: currencyValueToLabel[unit] };
  return (boughtItem(line) ?? line.financialQuantity?.rawClothsTransfer)?.currencyUnitLabel;
};

/**
 * Unlike the customer's list, this one names the types for itemsAmount one by one. An amount of
 * any other type shows as a dash in all four money columns and enters no total.
 */
export const payableColumns: StatementColumn[] = [
  { title: '收款方', dataIndex: 'transactionerName', width: 180, value: (line) => line.transactionerName },
  { title: '日期', dataIndex: 'date', width: 110, value: ({ date }) => formatDate(date) },
  { title: '类型', dataIndex: 'type', width: 100, value: ({ detailedTypeName }) => detailedTypeName },
  { title: '跟单', dataIndex: 'tracker', width: 100, value: ({ trackerName }) => trackerName },
  {
    title: '订单号',
    dataIndex: 'order',
    width: 150,
    optional: true,
    // With || an empty order number is passed over as well as a missing one.
    value: (line) =>
      line.associatedOrder?.orderNumber ||
      processed(line)?.orderItem?.order.orderNumber ||
      transferred(line)?.order?.orderNumber ||
      planOf(line)?.order?.orderNumber,
  },
  {
    title: '图片',
    dataIndex: 'image',
    type: 'image',
    width: 100,
    value: (line) => first(variantsOf(line), ({ availableImages }) => availableImages[0]),
  },
  {
    title: '货号',
    dataIndex: 'productName',
    width: 130,
    // The variants come first; the product of the payable names a line that was billed without
    // one.
    value: (line) => first(variantsOf(line), ({ name }) => name) || line.payable?.product?.name,
  },
  {
    title: '品名',
    dataIndex: 'productTitle',
    width: 130,
    value: (line) => first(variantsOf(line), ({ title }) => title) || line.payable?.product?.title,
  },
  {
    title: '颜色',
    dataIndex: 'productVariantCode',
    width: 110,
    value: (line) => first(variantsOf(line), ({ variantCode }) => variantCode),
  },
  {
    title: '款号',
    dataIndex: 'productAliasName',
    width: 110,
    value: (line) =>
      processed(line)?.aliasName || (planOf(line) ?? sampleOf(line))?.productVariant?.product?.aliasName,
  },
  {
    title: '坯布',
    dataIndex: 'rawClothName',
    width: 130,
    value: (line) => first(variantsOf(line), ({ rawCloth }) => rawCloth?.name),
  },
  {
    title: '匹数',
    dataIndex: 'batchCount',
    width: 90,
    // Returned rolls are negative: 4 gives "-4 匹 ". Without a purchase refund the last step gives
    // -0, which is falsy, so rolls uses its empty text.
    value: (line) =>
      rolls(
        line.financialQuantity?.batchCount ||
          line.rawClothsReceptionItem?.financialBatchCount ||
          planOf(line)?.detailBatchCount ||
          -(line.purchaseRefundItem?.batchCount ?? 0),
        '',
      ),
  },
  {
    title: '数量',
    dataIndex: 'quantityCount',
    width: 110,
    // A refund of 30 gives -30. If both of its quantities are 0 or missing, the result is -0, and
    // the final || turns that into an empty cell.
    value: (line) =>
      line.financialQuantity?.quantity ||
      line.rawClothsReceptionItem?.financialQuantityWithUnit ||
      planOf(line)?.totalDetailQuantity ||
      sampleOf(line)?.actualQuantity ||
      // Where only money comes back, no goods have left.
      -(line.purchaseRefundItem?.batchQuantity || (line.purchaseRefundItem?.quantity ?? 0)) ||
      '',
  },
  { title: '单位', dataIndex: 'unit', width: 70, value: billedUnit },
  {
    title: '码数',
    dataIndex: 'quantityWithYard',
    width: 100,
    value: ({ shipmentItem, refundItem }) => shipmentItem?.shippedYard || refundItem?.quantityWithYard,
  },
  {
    title: '单价',
    dataIndex: 'price',
    width: 100,
    // Without any price the falsy value goes through agreed unchanged, so no currency is written
    // into an otherwise empty cell.
    value: (line) =>
      agreed(
        line.financialQuantity?.price ||
          line.rawClothsReceptionItem?.financialPrice ||
          line.purchaseRefundItem?.price ||
          sampleOf(line)?.actualPrice ||
          planOf(line)?.detailPrice,
        agreedCurrency(line),
        line,
      ),
  },
  {
    title: '应付金额',
    dataIndex: 'amount',
    width: 120,
    value: amountOf((type) => type === 'Payable' || type === 'PurchaseRefundItem'),
  },
  {
    title: '付款金额',
    dataIndex: 'itemsAmount',
    width: 120,
    value: amountOf((type) => ['PayableItem', 'DepositChange', 'Deposit'].includes(type ?? '')),
  },
  { title: '抵扣金额', dataIndex: 'deduction', width: 120, value: amountOf((type) => type === 'Deduction') },
  { title: '退款金额', dataIndex: 'refund', width: 120, value: amountOf((type) => type === 'Refund') },
  { title: '余额', dataIndex: 'remainderAmount', width: 130, value: balance },
  { title: '账户', dataIndex: 'account', width: 130, value: ({ account }) => account?.name },
  { title: '收货数量', dataIndex: 'receivedQuantity', width: 120, optional: true, value: receivedText },
  {
    title: '到货日期',
    dataIndex: 'completedAt',
    width: 110,
    optional: true,
    // Chooses between the two items by the same test as receivedText, so that date and quantity
    // tell of the same delivery.
    value: (line) =>
      formatDate(
        line.financialQuantity
          ? processed(line)?.reception.arrivedAt
          : line.rawClothsReceptionItem?.receivedAt,
      ),
  },
  {
    title: '对账日期',
    dataIndex: 'billedAt',
    width: 110,
    optional: true,
    value: ({ billedAt }) => formatDate(billedAt),
  },
  ...last,
];
