/*
 * Describes each kind of yard list as a row of data and callbacks: which query to run, where the
 * record lies in its answer, and how to turn it into facts, table lines, a footer and a print
 * height. The callbacks get the record and a `Look`, which carries the reader's choices, the price
 * mode and the company's setting. Small helpers shared by the kinds settle prices, amounts,
 * deductions and the marks on rolls. Where a kind derives its quantities, facts, lines and footer
 * go through the same helper, so that the figures on one sheet agree.
 */
import type { ReactElement } from 'react';
import type { Fact } from '@/Components/Reports/SheetHeading';
import type { ListedGoodsFragment, YardListRollFragment } from '@/Data/generated/graphql';
import type { QueryWrapper } from '@/Data/query';
import { billedLine } from '@/Screens/Purchases/billedLine';
import { formatDate } from '@/Utilities/dates';
import {
  linePrice,
  type PricedLine,
  perUnit,
  printed,
  type Told,
  totalOf,
  unitFor,
} from '@/Utilities/figure';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, type Numeric, numberText } from '@/Utilities/numbers';
import { fetchCombinedShipment, fetchDetailedShipment, fetchOrderWithBatchCloths } from '../queries';
import type { Chosen, SheetChoice } from '../useSheetChoices';
import type { Look } from './look';
import { PreorderTerms, PreorderTotals } from './PreorderTerms';
import {
  fetchFactoryShipmentForYard,
  fetchOrderItemForYard,
  fetchPreorderForYard,
  fetchPurchaseForYard,
  fetchPurchaseRefundForYard,
  fetchRefundForYard,
  fetchTransferForYard,
} from './queries';
import { StatementEnd } from './StatementEnd';
import { SheetLine, StatementParts, StatementTotal, StatementTotals } from './StatementTotal';
import type { YardLine, YardRoll } from './yardTable';

/**
 * `R` is the record that the callbacks read. They run once the record is there, so they need not
 * handle its absence, but fields inside it may still be null.
 */
type Kind<R> = {
  /** What the list is called, and its statement, where there is one. */
  titles: readonly [list: string, statement?: string];
  /** In the print and share buttons, where that is less than the title. */
  words?: readonly [list: string, statement?: string];
  number: (record: R) => string | null | undefined;
  /** The text of its QR code, behind the site's address. */
  code?: (record: R) => string;
  /**
   * An entry may be `false`, which lets a fact be written as a condition; `YardDocument` drops
   * those entries before it draws the heading.
   */
  facts: (record: R, look: Look) => readonly (Fact | false)[];
  lines: (record: R, look: Look) => readonly YardLine[];
  /** The last lines of the table. */
  footer?: (record: R, look: Look) => ReactElement | undefined;
  /** Below the table, such as terms and lines to sign on. */
  end?: (record: R, look: Look) => ReactElement;
  /** Empty rows that make a short list look like a form. */
  rows?: { defaultRowNumber: number; remainRowNumber: number };
  switches?: readonly SheetChoice[];
  /** What the vats of its goods are called. */
  vatWord?: (record: R) => string;
  /** What the print version is at least high, and what its chosen columns add. */
  printHeight: (look: Look) => number;
};

/**
 * The record's type is widened to `any` so that kinds with different records fit one type. The
 * checking has to happen before that, in `kind`.
 */
export type YardKind = Kind<any> & { query: QueryWrapper; record: (answer: any) => any };

/**
 * Reads the type of a query's answer from its optional `gives` property and strips null and
 * undefined from it. A wrapper without a matching type yields `never`.
 */
type Answer<W> = W extends { readonly gives?: infer D } ? NonNullable<D> : never;

/**
 * Returns its argument unchanged; it exists for the types. `W` is inferred from `query` and `R`
 * from `record`, so the other callbacks are checked against the real answer before the cast widens
 * them.
 */
const kind = <W extends QueryWrapper, R>(
  row: Kind<R> & { query: W; record: (answer: Answer<W>) => R | null | undefined },
) => row as YardKind;

// What the lines of several lists have alike

const goods = ({
  name,
  title,
  variantCode,
  rawCloth,
}: Pick<ListedGoodsFragment, 'name' | 'title' | 'variantCode' | 'rawCloth'>) => ({
  name,
  title,
  code: variantCode,
  rawCloth: rawCloth?.name,
});

/** What the lots are called in which raw cloth is bought, and materials. */
const lotWord = ({
  items,
}: {
  /**
   * The first item decides for the whole list, and an empty list gets "坯号".
   */
  items: readonly { productVariant: Pick<ListedGoodsFragment, 'variantCategory'> | null }[];
}) => (items[0]?.productVariant?.variantCategory === 'material' ? '批号' : '坯号');

/**
 * `firstOf` takes the first picture of each list and then the first of those. Null, missing and
 * empty lists fall away, so the order of the arguments is the order of preference.
 */
type Pictures = readonly { url: string }[] | null | undefined;
const firstOf = (...lists: Pictures[]) => lists.flatMap((pictures) => pictures?.[0] ?? [])[0];

const today = (): Fact => ['打印日期', formatDate(new Date())];
const joined = (orders: readonly { orderNumber: string }[]) =>
  orders.map(({ orderNumber }) => orderNumber).join(', ');

/** With all its decimals, as the amount is reckoned. */
const priceOf = (line: PricedLine) => (line.price == null ? undefined : linePrice(line, line.price, '/'));
/**
 * A missing amount leaves the cell undefined, whereas an amount of 0 is still printed.
 */
const amountOf = (line: Told<'amount'>) => (line.amount == null ? undefined : printed(line, 'amount'));

/** What a price leaves out comes on top of it. */
const taxOf = (line: Taxed | null | undefined) =>
  line?.taxRate && !line.taxInclusive ? `${line.taxRate}%` : undefined;
/**
 * In `taxOf` a rate of 13 gives "13%" if the price does not include tax. A null `taxInclusive`
 * counts as not included, and a rate of 0 or null gives nothing.
 */
type Taxed = { taxInclusive: boolean | null; taxRate: number | null };

/**
 * The price of an order's goods, if it leads to their amount: where parts were billed at others, none is told. Between two
 * units nobody can tell.
 */
function priceOfAll(
  line: PricedLine,
  whole: Omit<PricedLine, 'price'> & Record<'quantity' | 'amount', Numeric> & { taxRate?: number | null },
) {
  // Price and amount can be compared only if both are told per the same unit; otherwise the test
  // below is ignored and the price is shown.
  const isAlike = perUnit(line) === perUnit(whole);
  const worth = Number(line.price) * Number(whole.quantity);
  // The amount may match without or with tax, within 1 plus half a percent. A price of 10 for 100
  // units is worth 1000, so amounts from 994 to 1006 pass; at a tax rate of 13 the second value is
  // 1130 with a tolerance of 6.65. An amount of 900 fits neither, and the price is withheld.
  const isMeant = [worth, worth * (1 + (whole.taxRate ?? 0) / 100)].some(
    (each) => Math.abs(each - Number(whole.amount)) <= 1 + each / 200,
  );
  // Without an amount there is nothing to contradict the price, so it is told.
  return isAlike && whole.amount && !isMeant ? undefined : priceOf(line);
}

/** What has no price costs neither something nor nothing. */
const pricedOf = ({
  price,
  shippedPrice,
  currencyUnitLabel,
}: {
  /**
   * Null here, unlike 0, makes the amount null. The sums skip null amounts, so a currency in which
   * no line has a price gets no total instead of a total of 0.
   */
  price: number | null;
  shippedPrice: number | null;
  currencyUnitLabel: Label | null;
}) => ({ amount: price == null ? null : shippedPrice, currencyUnitLabel });

/** What the rolls come to that a list of an order shows; they need not have left yet. */
const listedAmount = ({ price, possibleAmount, currencyUnitLabel }: ListedItem) => ({
  amount: price == null ? possibleAmount || null : possibleAmount,
  currencyUnitLabel,
});
/**
 * In `listedAmount` an item without a price turns an amount of 0 into null but keeps any other
 * amount, since its rolls may have been priced elsewhere. An item whose price is 0 keeps its
 * amount of 0.
 */
type ListedItem = { price: number | null; possibleAmount: number | null; currencyUnitLabel: Label | null };

/** How much was sent: what the rolls measure, or else what the receiver has counted. */
const sentOf = ({ balanceQuantity, receivedQuantity, quantityUnitLabel }: SentGoods) => ({
  quantity: balanceQuantity || receivedQuantity,
  quantityUnitLabel,
});
type SentGoods = {
  balanceQuantity: number | null;
  /**
   * Used where `balanceQuantity` is null or 0. With a balance of 0 and 80 received, the sheet
   * tells 80.
   */
  receivedQuantity: number | null;
  quantityUnitLabel: Label;
};

/** What has gone back to a supplier; what was agreed, before anything has, or where only money comes back. */
function returnedOf<G extends ReturnedGoods>({ refundType, status, items }: Returned<G>) {
  // One item with a returned quantity is enough to end this state for all of them. A null status
  // counts as not finished.
  const isUnderWay = !status?.endsWith('_finished') && items.every(({ batchQuantity }) => !batchQuantity);
  // In the agreed case an item of 20 at a price of 5 tells 20 and 100. Otherwise it tells
  // `batchQuantity` and `refundedMoney`. An agreed item without a price also falls back to
  // `refundedMoney`, as there is nothing to multiply.
  const isAgreed = refundType === 'financial' || isUnderWay;
  return items.map((item) => ({
    ...item,
    quantity: isAgreed ? item.quantity : item.batchQuantity,
    amount:
      isAgreed && item.price != null ? floatNumberToFixed(item.price * item.quantity) : item.refundedMoney,
  }));
}
type Returned<G> = { refundType: string; status: string | null; items: readonly G[] };
type ReturnedGoods = {
  batchQuantity: number | null;
  quantity: number;
  price: number | null;
  refundedMoney: number;
  quantityUnitLabel: Label;
  currencyUnitLabel: Label | null;
};

/** Whether anything has come back from the customer; until then, his sheet tells what was agreed. */
const isBack = ({ items }: { items: readonly { cachedBatchCount: number }[] }) =>
  items.some(({ cachedBatchCount }) => cachedBatchCount);

/** "120 - 3.5 = 116.5", where something was deducted. */
const lessDeducted = (label: number, deducted: number, balance: Numeric) => {
  // The balance is passed in and not reckoned from the other two, so it keeps the text that
  // `numberText` gives it. With a deduction of 0 it stands alone.
  const rest = numberText(balance) ?? '';
  return deducted ? `${floatNumberToFixed(label)} - ${floatNumberToFixed(deducted)} = ${rest}` : rest;
};

/**
 * `unitBeside` compares units by `name`, not by their printed label. A roll in the unit of its
 * line gets no unit text, which keeps the cells short.
 */
type Line = { quantityUnitLabel: Label };

/** A roll that is labelled in another unit than its line is told in says so. */
const unitBeside = ({ quantityUnitLabel: told }: Line, own: Label | null) =>
  own?.name === told.name ? undefined : typeToLabel(own);

/**
 * Takes the line first and returns the function for its rolls, so it can be passed straight to
 * `map`. It carries no colour and no corners; kinds that want those add them to its result.
 */
export const plainRoll =
  (line: Line) =>
  (roll: YardListRollFragment): YardRoll => ({
    value: roll.unifieldLabelValue,
    deducted: roll.unifieldDeductValue,
    unit: unitBeside(line, roll.unifieldLabelUnitLabel),
  });

/** A roll with the numbers and flaws that the list's reader has chosen, and in colour where it was marked or cut. */
const markedRoll =
  (line: Line, { chosen: { byVat, number, vat, defects } }: Look) =>
  (roll: YardListRollFragment): YardRoll => {
    // The corner obeys a different switch in each mode: grouped by vat, the vat is already told by
    // its group, so the roll's count within it is offered; otherwise the vat number itself.
    const isNumbered = byVat ? number : vat;
    const left = byVat ? roll.dyeVat?.vatCount : roll.dyeVat?.vatNum;
    // A colour tag outranks the red of a deduction. `corners` is a pair, left for the number and
    // right for the count of flaws, and is undefined when both are switched off. A switch that is
    // on with nothing to tell leaves its place undefined, so the other one keeps its side.
    return {
      ...plainRoll(line)(roll),
      dash: byVat ? '—' : '-',
      color: roll.colorTag ?? (roll.unifieldDeductValue ? 'red' : undefined),
      corners:
        isNumbered || defects
          ? [
              isNumbered && left ? `${left}` : undefined,
              defects && roll.defectsCount ? `${roll.defectsCount}` : undefined,
            ]
          : undefined,
    };
  };

/** In the order that its reader has chosen: a server brings some lists so, others as the rolls were picked. */
const rollsIn = (line: Line, rolls: readonly YardListRollFragment[], look: Look): YardRoll[] => {
  const { numberSort, vat, byVat } = look.chosen;
  // Rolls without a count get the largest safe integer and go to the end: counts of 3, none and 1
  // come out as 1, 3, none.
  const numberOf = ({ dyeVat }: YardListRollFragment) => Number(dyeVat?.vatCount ?? Number.MAX_SAFE_INTEGER);
  // Sorting applies when grouped by vat or when vat numbers are not shown; with vat numbers in the
  // corners of an ungrouped list the given order stays. `toSorted` makes a copy, which leaves the
  // query's own list untouched.
  const sorted =
    numberSort && (byVat || !vat) ? rolls.toSorted((one, other) => numberOf(one) - numberOf(other)) : rolls;
  return sorted.map(markedRoll(line, look));
};

/**
 * The shape that shipments and orders share for one vat of their goods, so `vatsOf` can serve
 * both.
 */
type Vat = {
  vatNum: string | null;
  batchCount: number;
  labelQuantity: number;
  deductQuantity: number;
  balanceQuantity: number;
  batchCloths: readonly YardListRollFragment[];
};

/** Goods without any vat keep an empty line. */
const vatsOf = (group: Line & { items: readonly Vat[] }, look: Look) =>
  group.items.length
    ? group.items.map((vat) => ({
        vat: vat.vatNum ?? '',
        count: vat.batchCount,
        total: lessDeducted(vat.labelQuantity, vat.deductQuantity, vat.balanceQuantity),
        rolls: rollsIn(group, vat.batchCloths, look),
      }))
    : [{ vat: '' }];

/**
 * `attributesOf` turns these into an object from attribute name to value. If two share a name, the
 * later one wins. With the company's flag off it gives undefined, even where values exist.
 */
type OwnFields = readonly { value: string | null; customAttr: { name: string } }[];
const attributesOf = (values: OwnFields | undefined, { setting }: Look) =>
  setting?.customAttr?.flag
    ? Object.fromEntries((values ?? []).map(({ customAttr, value }) => [customAttr.name, value]))
    : undefined;

// Shipments, one or several

type PrintedShipment = NonNullable<Answer<typeof fetchDetailedShipment>['shipment']>;

/** What its lines come to: less than its rolls were labelled with, where something was deducted. */
export const totalShipped = ({ shippedCount, items }: Pick<PrintedShipment, 'shippedCount' | 'items'>) =>
  `${shippedCount} 匹 ${totalOf(items, 'allocatedQuantity', '、')}`;

/**
 * Written as a plain `Kind` without a query, because single and combined shipments both spread it
 * and add their own. Orders borrow its switches and print height as well, so a change here reaches
 * three lists.
 */
const shipmentKind: Kind<PrintedShipment> = {
  titles: ['码单', '对账单'],
  number: ({ number }) => number,
  // The first dollar sign is literal: an id of 7 gives "Shipment$7", which `YardDocument` puts
  // behind the site's address and a question mark.
  code: ({ id }) => `Shipment$${id}`,
  // The customer is named here without asking `seesCustomers`, in contrast to the order lists.
  facts: (shipment) => [
    ['客户', shipment.customerName],
    !!shipment.shippedAt && ['发货时间', formatDate(shipment.shippedAt)],
    ['合计', totalShipped(shipment)],
    today(),
  ],
  // The `byVat` choice selects the source as well as the layout. Grouped lines hold `groups`, each
  // with its own count, total and rolls; ungrouped lines hold these directly. Price, tax and
  // amount are spread in only for a statement, so a plain list has no such keys in its lines.
  lines: (shipment, look) =>
    look.chosen.byVat
      ? shipment.groupedBatchCloths.map((group) => ({
          ...(group.productVariant && goods(group.productVariant)),
          orders: joined(group.shipmentItem?.mergedOrders ?? []),
          image: firstOf(group.productVariant?.availableImages, group.images, group.productVariant?.images),
          aliasName: group.shipmentItem?.aliasName,
          attributes: attributesOf(group.shipmentItem?.customValues, look),
          groups: vatsOf(group, look),
          unit: unitFor(group, 'quantity'),
          ...(look.isPriced && {
            price: priceOf(group),
            tax: taxOf(group.shipmentItem),
            amount: amountOf(listedAmount({ ...group, possibleAmount: group.shippedPrice })),
          }),
        }))
      : shipment.items.map((item) => ({
          ...goods(item.productVariant),
          orders: joined(item.mergedOrders),
          image: firstOf(item.images, item.productVariant.images, item.productVariant.availableImages),
          aliasName: item.aliasName,
          attributes: attributesOf(item.customValues, look),
          count: item.batchCount,
          total: lessDeducted(item.labelQuantity, item.deductQuantity, item.balanceQuantityWithUnit),
          rolls: rollsIn(item, item.batchCloths, look),
          ...(look.isPriced && {
            price: priceOf(item),
            tax: taxOf(item),
            amount: amountOf({ ...item, amount: item.shippedPrice }),
          }),
        })),
  // `StatementEnd` drops its children without prices, so no check is needed here. The total comes
  // from the record, with its manual deduction; the parts above it are summed from lines and
  // charges and appear only if these are in more than one currency.
  footer: (shipment, look) => (
    <StatementEnd look={look} charges={shipment.receivables} account={shipment.paperAccount} owed="剩余欠款">
      <StatementParts lines={[...shipment.items.map(pricedOf), ...shipment.receivables]} />
      <StatementTotal
        amount={shipment.totalShippedPriceWithManualDecimalDeduction}
        currency={shipment.toCurrencyUnitLabel ?? shipment.currencyUnitLabel}
      />
    </StatementEnd>
  ),
  // With the flag off, `SheetLine` gets undefined and draws an empty view in place of text.
  end: (_, { setting }) => (
    <SheetLine>{setting?.printName?.flag ? setting.printName.val : undefined}</SheetLine>
  ),
  switches: [
    'byVat',
    'rawClothSort',
    'numberSort',
    'rawCloth',
    'orderNumber',
    'picture',
    'aliasName',
    'number',
    'vat',
    'defects',
    'title',
  ],
  // Depends on the record, so `YardDocument` uses its own default word until the shipment has
  // arrived.
  vatWord: ({ variantCategory }) => (variantCategory === 'raw' ? '坯号' : '缸号'),
  // A statement by vat with pictures comes to 2400 + 150 + 120 = 2670. `columnHeights` is a
  // constant defined further down, which works because this function is first called after the
  // module has loaded.
  printHeight: ({ isPriced, chosen }) => (isPriced ? 2400 : 2150) + columnHeights(chosen),
};

/** A wider sheet is printed taller. */
const columnHeights = ({ byVat, title, orderNumber, picture, rawCloth }: Chosen) =>
  (byVat ? 150 : 0) +
  (title ? 270 : 0) +
  (orderNumber ? 150 : 0) +
  (picture ? 120 : 0) +
  (rawCloth ? 150 : 0);

/** Lists that are printed with few choices. */
const plainHeight = ({ isPriced, chosen }: Look) => (isPriced ? 2400 : 2150) + (chosen.byVat ? 150 : 0);

/** The yard lists, by their routes. */
export const yardKinds = {
  DefaultYardDocument: kind({
    ...shipmentKind,
    query: fetchDetailedShipment,
    record: ({ shipment }) => shipment,
  }),

  CombinedYardDocument: kind({
    ...shipmentKind,
    query: fetchCombinedShipment,
    // The combined answer has the same fields as a single shipment as far as the shared callbacks
    // read them; the type check in `kind` holds it to that.
    record: ({ combinedShipment }) => combinedShipment,
    // A list of several shipments stands for no single one.
    code: undefined,
  }),

  OrderYardDocument: kind({
    titles: ['码单', '对账单'],
    query: fetchOrderWithBatchCloths,
    record: ({ order }) => order,
    number: ({ orderNumber }) => orderNumber,
    // Without the right to see customers the entry is `false` and disappears from the heading.
    facts: ({ customerName }, { seesCustomers }) => [seesCustomers && ['客户', customerName], today()],
    // An order's goods may have been billed at several prices, hence `priceOfAll`. In the grouped
    // mode the quantity it needs is the sum of the vats' balances; in the other mode the item has
    // it already. The shipment item's price and alias come before the order item's own where there
    // is one.
    lines: (order, look) =>
      look.chosen.byVat
        ? order.groupedBatchCloths.map((group) => ({
            ...(group.productVariant && goods(group.productVariant)),
            orders: joined(group.shipmentItem?.mergedOrders ?? []),
            image: firstOf(group.productVariant?.availableImages),
            aliasName: group.orderItem?.aliasName,
            groups: vatsOf(group, look),
            unit: unitFor(group, 'quantity'),
            ...(look.isPriced && {
              price: priceOfAll(group, {
                ...group,
                ...group.orderItem,
                quantity: group.items.reduce((sum, vat) => sum + vat.balanceQuantity, 0),
                amount: group.shippedPrice,
              }),
              tax: taxOf(group.orderItem),
              amount: amountOf(listedAmount({ ...group, possibleAmount: group.shippedPrice })),
            }),
          }))
        : order.items.map((item) => ({
            ...goods(item.productVariant),
            orders: joined(item.mergedOrders),
            image: firstOf(item.productVariant.availableImages),
            aliasName: item.shipmentItem?.aliasName ?? item.aliasName,
            count: item.possibleBatchCount,
            total: lessDeducted(
              item.possibleLabelQuantity,
              item.possibleDeductQuantity,
              item.possibleBalanceQuantity,
            ),
            rolls: rollsIn(item, item.possibleBatchCloths.nodes, look),
            unit: unitFor(item, 'quantity'),
            ...(look.isPriced && {
              price: priceOfAll(item.shipmentItem ?? item, {
                ...item,
                quantity: item.possibleBalanceQuantity,
                amount: item.possibleAmount,
              }),
              tax: taxOf(item),
              amount: amountOf(listedAmount(item)),
            }),
          })),
    // The total is added up from the lines and charges, one row for each currency. `listedAmount`
    // is used for the lines too, so the total matches the amounts in the table.
    footer: ({ items, manualReceivables: charges, paperAccount }, look) => (
      <StatementEnd look={look} charges={charges} account={paperAccount} owed="总欠款">
        <StatementTotals lines={[...items.map(listedAmount), ...charges]} />
      </StatementEnd>
    ),
    switches: shipmentKind.switches!.filter((name) => name !== 'rawClothSort'),
    printHeight: shipmentKind.printHeight,
  }),

  TransferShipmentDocument: kind({
    titles: ['调仓单码单'],
    words: ['码单'],
    query: fetchTransferForYard,
    record: ({ transferShipment }) => transferShipment,
    number: ({ number }) => number,
    facts: ({ fromWarehouse, toWarehouse, shippedCount, items }) => [
      ['调出仓库', fromWarehouse?.name],
      ['调入仓库', toWarehouse?.name],
      ['合计', `${shippedCount} 匹 ${totalOf(items, 'balanceQuantity', '、')}`],
      today(),
    ],
    // No price is read in this kind, so price mode adds nothing to its lines. Red marks a
    // deduction, and a roll's colour tag is not looked at.
    lines: ({ items }) =>
      items.map((item) => ({
        ...goods(item.productVariant),
        image: firstOf(item.images, item.productVariant.images),
        count: item.batchCount,
        total: lessDeducted(item.labelValue, item.deductValue, item.balanceQuantity),
        unit: unitFor(item, 'balanceQuantity'),
        rolls: item.batchCloths.map((roll) => ({
          ...plainRoll(item)(roll),
          color: roll.unifieldDeductValue ? 'red' : undefined,
        })),
      })),
    switches: ['rawCloth', 'picture', 'title'],
    printHeight: plainHeight,
  }),

  RefundDocument: kind({
    titles: ['退货单码单', '退货单对账单'],
    words: ['码单', '对账单'],
    query: fetchRefundForYard,
    record: ({ refund }) => refund,
    number: ({ number }) => number,
    facts: ({ customer, reason, returnedAt }, { chosen, seesCustomers }) => [
      seesCustomers && ['客户', customer?.name],
      !!returnedAt && ['退货日期', returnedAt],
      chosen.reason && !!reason && ['退货原因', reason],
      today(),
    ],
    // `isBack` looks at the whole refund. Once one item has rolls back, all items switch to
    // returned quantities and refunded money, so an item with none back tells its own returned
    // quantity and not the agreed one.
    lines: (refund, { isPriced }) =>
      refund.items.map((item) => ({
        ...goods(item.productVariant),
        image: firstOf(item.images, item.productVariant.images),
        aliasName: item.shipmentItem?.aliasName,
        rawNum: item.rawNum,
        count: item.cachedBatchCount,
        total: printed(item, isBack(refund) ? 'cachedBatchQuantity' : 'quantity'),
        // The rolls as they were when they came back.
        rolls: item.batchClothBackups.map(({ batchCloth }) => ({
          value: batchCloth?.cachedRefundLabel,
          deducted: batchCloth?.cachedRefundDeduct,
          unit: unitBeside(item, item.firstLabelUnitLabel),
        })),
        ...(isPriced && {
          price: priceOf(item),
          tax: taxOf(item.shipmentItem),
          amount: amountOf({ ...item, amount: isBack(refund) ? item.refundedMoney : item.money }),
        }),
      })),
    // Has to make the same test as the lines; otherwise agreed amounts could stand above a
    // refunded sum.
    footer: (refund, { isPriced }) =>
      isPriced ? (
        <StatementTotal
          amount={isBack(refund) ? refund.sumRefundedMoney : refund.sumMoney}
          currency={refund.currencyUnitLabel}
        />
      ) : undefined,
    switches: ['rawCloth', 'picture', 'aliasName', 'title', 'reason'],
    printHeight: plainHeight,
  }),

  PurchaseRefundDocument: kind({
    titles: ['采购退货码单', '采购退货对账单'],
    words: ['码单', '对账单'],
    query: fetchPurchaseRefundForYard,
    record: ({ purchaseRefund }) => purchaseRefund,
    number: ({ number }) => number,
    // The rest of the record goes to `returnedOf`, which needs its type, status and items. Lines
    // and footer call the same function, so all three tell either the agreed or the returned
    // quantities.
    facts: ({ shipperName, reason, ...refund }, { chosen }) => [
      ['供应商', shipperName],
      ['合计', totalOf(returnedOf(refund), 'quantity', '、')],
      chosen.reason && !!reason && ['退货原因', reason],
      today(),
    ],
    // The rolls state their unit in every case here, even when it is that of the line, and their
    // deductions are not shown.
    lines: (refund, { isPriced }) =>
      returnedOf(refund).map((item) => ({
        ...goods(item.productVariant),
        image: firstOf(item.images),
        rawNum: item.rawNum,
        count: item.refundedBatchCount,
        total: printed(item, 'quantity'),
        rolls: item.returnShipperBatchCloths.map(({ unifieldLabelValue, unifieldLabelUnitLabel }) => ({
          value: unifieldLabelValue,
          unit: typeToLabel(unifieldLabelUnitLabel),
        })),
        ...(isPriced && {
          price: priceOf(item),
          amount: amountOf(item),
        }),
      })),
    footer: (refund, { isPriced }) => (isPriced ? <StatementTotals lines={returnedOf(refund)} /> : undefined),
    vatWord: lotWord,
    switches: ['rawCloth', 'picture', 'title', 'reason'],
    printHeight: plainHeight,
  }),

  RawClothsReceptionDocument: kind({
    titles: ['产品入仓单码单', '产品入仓单对账单'],
    words: ['码单', '对账单'],
    query: fetchPurchaseForYard,
    record: ({ rawClothsReception }) => rawClothsReception,
    number: ({ number }) => number,
    facts: ({ shipperName, handledAt, totalFinancialBatchCount, items }) => [
      ['供应商', shipperName],
      !!handledAt && ['入仓时间', formatDate(handledAt)],
      ['合计', `${totalFinancialBatchCount} 匹 ${totalOf(items.map(billedLine), 'quantity', '、')}`],
      today(),
    ],
    lines: ({ items }, { isPriced }) =>
      items.map((item) => {
        // Count, quantity, price and amount come from the billed line, while the goods and rolls
        // come from the item. The heading and footer use `billedLine` as well, which keeps the
        // totals in step with the table.
        const line = billedLine(item);
        return {
          ...goods(item.productVariant),
          image: firstOf(item.images),
          rawNum: item.rawNum,
          count: line.batchCount,
          total: printed(line, 'quantity'),
          rolls: item.manualBatchCloths.map(plainRoll(line)),
          ...(isPriced && { price: priceOf(line), amount: amountOf(line) }),
        };
      }),
    footer: ({ items }, { isPriced }) =>
      isPriced ? <StatementTotals lines={items.map(billedLine)} /> : undefined,
    vatWord: lotWord,
    switches: ['rawCloth', 'picture', 'title'],
    printHeight: plainHeight,
  }),

  RawClothsShipmentDocument: kind({
    titles: ['发厂单码单', '发厂单对账单'],
    words: ['码单', '对账单'],
    query: fetchFactoryShipmentForYard,
    record: ({ rawClothsShipment }) => rawClothsShipment,
    number: ({ number }) => number,
    facts: ({ factory, warehouse, handledAt, shippedCount, items }) => [
      ['工厂', factory?.name],
      ['发货仓库', warehouse?.name],
      !!handledAt && ['发货时间', formatDate(handledAt)],
      ['合计', `${shippedCount} 匹 ${totalOf(items.map(sentOf), 'quantity', '、')}`],
      today(),
    ],
    // This kind offers no `byVat` switch, so the copy of `look` sets it to false: the left corner
    // then shows the vat number and follows the `vat` switch. Only the corners are taken from
    // `markedRoll`, which leaves its colour and dash out.
    lines: ({ items }, look) =>
      items.map((item) => ({
        ...(item.productVariant && goods(item.productVariant)),
        image: firstOf(item.images),
        aliasName: item.orderItem?.aliasName,
        rawNum: item.rawNum,
        count: item.shippedCount,
        total: printed(sentOf(item), 'quantity'),
        rolls: item.batchCloths.map((roll) => ({
          ...plainRoll(item)(roll),
          corners: markedRoll(item, { ...look, chosen: { ...look.chosen, byVat: false } })(roll).corners,
        })),
        ...(look.isPriced && {
          price: priceOf(item),
          amount: amountOf(pricedOf(item)),
        }),
      })),
    // `pricedOf` is what the lines use too, so an item without a price has no amount in the table
    // and adds nothing to the total.
    footer: ({ items }, { isPriced }) =>
      isPriced ? <StatementTotals lines={items.map(pricedOf)} /> : undefined,
    vatWord: lotWord,
    switches: ['rawCloth', 'picture', 'aliasName', 'vat', 'defects', 'title'],
    printHeight: plainHeight,
  }),

  ItemYardDocument: kind({
    titles: ['单项码单', '单项对账单'],
    words: ['码单', '对账单'],
    query: fetchOrderItemForYard,
    record: ({ orderItem }) => orderItem,
    number: ({ order }) => order.orderNumber,
    facts: ({ order }, { seesCustomers }) => [seesCustomers && ['客户', order.customerName], today()],
    // The record is a single order item, so the table gets exactly one line.
    lines: (item, { isPriced }) => [
      {
        ...goods(item.productVariant),
        image: firstOf(item.images),
        aliasName: item.aliasName,
        count: item.possibleBatchCount,
        total: printed(item, 'possibleBalanceQuantity'),
        rolls: item.batchCloths.map(plainRoll(item)),
        ...(isPriced && {
          price: priceOf(item),
          tax: taxOf(item),
          amount: amountOf(listedAmount(item)),
        }),
      },
    ],
    // The one line is wrapped in a list because `StatementTotals` sums by currency; with a null
    // amount no total is drawn.
    footer: (item, { isPriced }) => (isPriced ? <StatementTotals lines={[listedAmount(item)]} /> : undefined),
    switches: ['rawCloth', 'picture', 'aliasName', 'title'],
    printHeight: plainHeight,
  }),

  DefaultPreorderDocument: kind({
    titles: ['仓库预占单', '仓库预占单'],
    words: ['码单', '对账单'],
    query: fetchPreorderForYard,
    record: ({ preorder }) => preorder,
    number: ({ order }) => order?.orderNumber ?? '',
    code: ({ id }) => `Preorder$${id}`,
    // The name on the order outranks the preorder's own customer, who stands in when there is no
    // such name.
    facts: ({ order, customer, sellers, shippedAt }, { seesCustomers }) => [
      seesCustomers && ['客户', order?.customerName ?? customer?.name],
      ['销售', sellers.map(({ name }) => name).join(', ')],
      today(),
      !!shippedAt && ['发货日期', formatDate(shippedAt)],
    ],
    // Goods are split by stock position first. With `byVat` each position holds a further level of
    // vats with their rolls; without it the position holds the rolls directly. No prices are put
    // into the lines; price mode reaches the footer instead.
    lines: ({ groupedBatchCloths }, { chosen }) =>
      groupedBatchCloths.map((line) => {
        // Serves both levels, since a position and a vat have the same three fields. The group's
        // balance is put beside the line's unit for printing; a balance of 0 becomes a bare "0"
        // without a unit.
        const rollsOf = (group: {
          batchCount: number;
          balanceQuantity: number;
          batchCloths: readonly YardListRollFragment[];
        }) => ({
          count: group.batchCount,
          total: group.balanceQuantity
            ? printed({ ...line, quantity: group.balanceQuantity }, 'quantity')
            : '0',
          rolls: group.batchCloths.map((roll) => ({
            ...plainRoll(line)(roll),
            corners: chosen.defects
              ? ([undefined, roll.defectsCount ? `${roll.defectsCount}` : undefined] as const)
              : undefined,
          })),
        });
        const positions = chosen.byVat
          ? line.stockPositionVatNumGroupedItems.map(({ stockPosition, vatNumGroupedItems }) => ({
              position: stockPosition?.stockFullName ?? '',
              groups: vatNumGroupedItems.map((vat) => ({ vat: vat.vatNum ?? '暂无缸号', ...rollsOf(vat) })),
            }))
          : line.stockPositionGroupedItems.map((group) => ({
              position: group.stockPosition?.stockFullName ?? '',
              ...rollsOf(group),
            }));
        // Goods without any position still get one empty group with a total of "0", so that they
        // keep a row in the table.
        return {
          name: line.productVariant?.name,
          code: line.productVariant?.variantCode,
          groups: positions.length ? positions : [{ position: '', total: '0' }],
        };
      }),
    // Drawn in both modes, unlike the totals of most other kinds here; the price mode is passed on
    // for `PreorderTotals` to deal with.
    footer: (preorder, { isPriced }) => <PreorderTotals preorder={preorder} isPriced={isPriced} />,
    end: (_, { setting }) => <PreorderTerms setting={setting} />,
    rows: { defaultRowNumber: 6, remainRowNumber: 2 },
    switches: ['byVat', 'taxInclusive'],
    printHeight: ({ isPriced, chosen }) =>
      (isPriced ? 2400 : 2150) + (chosen.byVat ? 150 : 0) + (chosen.title ? 270 : 0),
  }),
};
