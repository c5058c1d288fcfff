/*
 * Works out the figures of shipments and their lines when they are asked for: what was picked,
 * what it is worth, and how papers, lists and variant totals show it. Rolls on a line, rolls that
 * came back and goods drawn without rolls are brought into the line's unit and joined, and
 * quantities, prices and documents build on that one list. Money goes from the exact worth of a
 * line, through the rounding of its shipment, to a paper's currency. Nothing is written to the
 * records here, so the figures follow the rows as they stand.
 */
import { hasLeft } from '../../App/Utilities/shipmentSteps.ts';
import type { Company } from '../engine/company.ts';
import { contains, page } from '../engine/filters.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { counted, label, rollFigures } from './batchCloths.ts';
import { convert, lastPrice, mainCurrency } from './currencies.ts';
import { documentGroup } from './documents.ts';
import {
  type Amount,
  asCounted,
  asLine,
  asTexts,
  inUnit,
  priceUnit,
  rounded,
  sum,
  textIn,
  totalIn,
  totals,
  type Unit,
  withTax,
} from './quantities.ts';
import { addressText, picturesOrNull } from './shared.ts';
import { chargesFor } from './shares.ts';

/** The rolls that are there now: those that a move takes along. */
export const rollsOn = ({ id }: Row, company: Company) =>
  company.records.leadingTo('BatchCloth', 'shipmentItemId', id);

/** Those, and what came back since, as it left: for figures, bills and documents. */
export function onPapers(line: Row, company: Company): Row[] {
  // A roll that came back has no live row on the line any more, so it is taken from its backup,
  // which keeps it under batchCloth.
  const rolls = rollsOn(line, company);
  const returned = company.records.leadingTo('BatchClothBackup', 'shipmentItemId', line.id);
  // Without returns the rolls stay in the order in which the records give them; only a mixed list
  // has to be sorted.
  if (!returned.length) return rolls;
  // Sorting by allocatedNumber puts a returned roll back between its former neighbours. A roll
  // without a number counts as 0 and comes first.
  const inTurn = (one: Row, other: Row) => (one.allocatedNumber ?? 0) - (other.allocatedNumber ?? 0);
  return [...rolls, ...returned.map(({ batchCloth }) => batchCloth)].sort(inTurn);
}

const unitOf = (line: Row) => inUnit(line).unit;

/**
 * An amount of goods that has no rolls of its own; vatNum is null where the dye vat is not known.
 */
type Taken = { vatNum: string | null; batchCount: number; amount: Amount };

/** What goes without rolls: drawn from stock that is kept so or, where no warehouse gives it, all that was ordered. */
function taken(line: Row, company: Company): Taken[] {
  // Each history is one draw from a warehouse stock for this line.
  const drawn: Row[] = company.list(line, 'warehouseStockHistories');
  // Goods of a plan go to the customer from their factory, unless a keeper has them after all.
  const isSentByFactory = !!line.productionId && !drawn.length && !onPapers(line, company).length;
  // The whole ordered quantity counts as gone, in one entry without a vat. For leavesStockAlone
  // this holds even where stock was drawn; for goods of a plan, one draw or one roll is enough to
  // end it.
  if (line.leavesStockAlone || isSentByFactory)
    return [{ vatNum: null, batchCount: line.expectedBatchCount ?? 0, amount: inUnit(line) }];
  // An ordinary line from which nothing was drawn gives an empty list here, and so counts as
  // nothing picked, whatever was ordered.
  return drawn.map((history) => {
    const stock = company.records.get('WarehouseStock', history.warehouseStockId);
    // The sign of a history is dropped, since only the size of the draw matters. Its unit is that
    // of the stock, and the line's own unit stands in where the stock row cannot be found.
    const own = { value: Math.abs(history.quantity), unit: stock?.quantityUnit ?? unitOf(line) };
    return {
      vatNum: stock?.vatNum ?? null,
      batchCount: Math.abs(history.batchCount ?? 0),
      amount: asCounted(unitOf(line), own, company.read(line, 'productVariant.product')),
    };
  });
}

export const loose = (line: Row, company: Company): Amount[] =>
  taken(line, company).map(({ amount }) => amount);

/** What goes without rolls, by dye vat, as documents list it. */
export const looseVats = (line: Row, company: Company) =>
  taken(line, company).map(({ amount, ...vat }) => {
    // These entries have the same shape as groups of rolls, so documents can list both. There is
    // no label to deduct from, so label and balance are the same figure.
    const quantity = totalIn(unitOf(line), [amount]);
    return {
      ...vat,
      batchCloths: [],
      labelQuantity: quantity,
      deductQuantity: 0,
      balanceQuantity: quantity,
    };
  });

/**
 * The amounts that all picked figures start from. A line may have rolls and loose goods at once,
 * and then both count.
 */
const picked = (line: Row, company: Company): Amount[] => [
  ...onPapers(line, company).map(counted(unitOf(line), company)),
  ...loose(line, company),
];
const pickedQuantity = (line: Row, company: Company) => totalIn(unitOf(line), picked(line, company));
const pickedText = (line: Row, company: Company) => textIn(unitOf(line), picked(line, company));

const lines = (shipment: Row, company: Company): Row[] => company.list(shipment, 'items');
/**
 * These are the ordered quantities, not the picked ones.
 */
const wanted = (shipment: Row, company: Company) => lines(shipment, company).map(inUnit);

/** What is given away has a price, but costs nothing. */
const exactly = (line: Row, company: Company) =>
  company.find('Shipment', line.shipmentId)?.free
    ? 0
    : withTax((line.price ?? 0) * pickedQuantity(line, company), line);
/**
 * The sum before any rounding for the customer; goodsAmount is the same sum after it.
 */
const worth = (shipment: Row, company: Company) =>
  sum(lines(shipment, company).map((line) => exactly(line, company)));

/** What a line is billed at: bills, papers and the dashboard all say so. What a sum is rounded by, its dearest line takes. */
export function worthOf(line: Row, company: Company) {
  const own = exactly(line, company);
  const shipment = company.find('Shipment', line.shipmentId);
  // A shipment without a deduction, or with one that the table below does not know, finds no
  // function here, and the line keeps its exact worth.
  const round = rounding[shipment?.internDeduction];
  if (!shipment || !round) return own;
  const all = lines(shipment, company).map((each) => exactly(each, company));
  // Where two lines are equally dear, indexOf gives the first, so exactly one line takes the
  // difference.
  const dearest = lines(shipment, company)[all.indexOf(Math.max(...all))]!;
  const total = sum(all);
  // With decimal_floor, lines of 10.40 and 5.35 make 15.75, which becomes 15. The dearest takes
  // 10.40 + 15 − 15.75 = 9.65, the other keeps 5.35, and together they are 15 again. So the lines
  // of a bill add up to its rounded total.
  return dearest.id === line.id ? rounded(own + round(total) - total) : own;
}

/**
 * These are the lines of a variant in all shipments, whether they have left or not. Who wants only
 * what left has to check shippedAt, as gone does.
 */
const shippedLines = ({ id }: Row, company: Company) =>
  company.records.leadingTo('ShipmentItem', 'productVariantId', id);

/** How a sum is rounded for the customer. */
export const rounding: Record<string, (amount: number) => number> = {
  decimal_ceil: Math.ceil,
  decimal_floor: Math.floor,
  decimal_round: Math.round,
};

type VatPart = string | number | null | undefined;
/**
 * Digits are compared as numbers, so vat 9 comes before vat 10. A missing vat counts as an empty
 * text and comes first.
 */
const byNumber = (one: VatPart, other: VatPart) =>
  String(one ?? '').localeCompare(String(other ?? ''), undefined, { numeric: true });

/** What a customer owes for the goods of a shipment, in its own currency. */
export const goodsAmount = (shipment: Row, company: Company) =>
  sum(lines(shipment, company).map((line) => worthOf(line, company)));

/** The shipments that one paper is about. */
const partsOf = (shipment: Row): Row[] => shipment.parts ?? [shipment];

/** What was charged beside their goods. */
const charges = (shipment: Row, company: Company) =>
  partsOf(shipment).flatMap(({ id }) => chargesFor(company, id));

/** Papers are in the currency of their shipments; in the company's main one where these have several. */
function paperCurrency(shipment: Row, company: Company): string {
  // A shipment without a currency counts as rmb. Parts that are all in rmb leave others empty and
  // give rmb; one in rmb and one in usd leave an entry in others, and the main currency is taken.
  const [one = 'rmb', ...others] = new Set(
    partsOf(shipment).map(({ currencyUnit }) => currencyUnit ?? 'rmb'),
  );
  return others.length ? mainCurrency(company) : one;
}

/** All that is to be paid for them, each by its own rate. */
const onPaper = (amount: typeof worth) => (shipment: Row, company: Company) =>
  sum(
    partsOf(shipment).map((part) => {
      // A single part has no parts of its own, so this finds just the charges of that one
      // shipment.
      const charged = sum(charges(part, company).map((each) => each.amount));
      const { currencyUnit = 'rmb', exchangeRate } = part;
      // Goods and charges are rounded together, once for each shipment and before the conversion,
      // so a combined paper adds up the rounded totals of its shipments.
      const total = rounded(amount(part, company) + charged);
      return convert(company, total, currencyUnit, paperCurrency(shipment, company), exchangeRate);
    }),
  );

/** Rolls in the order of a document: by dye vat, by their numbers within one, or as they were picked. */
export function inOrder(rolls: readonly Row[], byVat?: boolean, field?: string) {
  // Asking for VatCount wins over byVat. With any other field and no byVat there is no key, and
  // the rolls keep the order they came in.
  const key = field === 'VatCount' ? 'vatCount' : byVat || field === 'VatNum' ? 'vatNum' : undefined;
  // The copy keeps the caller's array as it was. The sort is stable, so rolls of one vat stay in
  // their former order among themselves.
  return key ? [...rolls].sort((one, other) => byNumber(one.dyeVat?.[key], other.dyeVat?.[key])) : rolls;
}

/** What the company prints by itself. */
const memos: Record<string, string> = { shipment: '送货单', offer: '报价单' };

/**
 * The order in which shipments are searched below; nextShipment relies on it to find a neighbour.
 */
const newest = { orderBy: { field: 'CreatedAt', direction: 'DESC' } };

/** What left the warehouses of one variant. */
const gone = (variant: Row, company: Company) =>
  shippedLines(variant, company)
    .filter((line) => company.find('Shipment', line.shipmentId)?.shippedAt)
    .flatMap((line) => picked(line, company));

/** What was picked for the lines of a list, or for those of its shipments. */
const pickedIn =
  (unit: Unit, linesOf: typeof lines = (line) => [line]) =>
  ({ rows }: Row, company: Company) => {
    // By default a row is itself the line, as in a list of lines. A list of shipments passes lines
    // instead, which opens each row into its own.
    const found: Row[] = rows.flatMap((row: Row) => linesOf(row, company));
    return textIn(
      unit,
      found.flatMap((line) => picked(line, company)),
    );
  };

/**
 * The key tells what a rule answers. Type and field, joined by a dot, compute that field; a
 * question mark tests a row against a filter argument; a caret gives the value to sort by. Query
 * entries take the arguments first, and field rules take the row first.
 */
export const shipments: Rules = {
  'ShipmentItem.batchCount': (line, company) =>
    onPapers(line, company).length + sum(taken(line, company).map(({ batchCount }) => batchCount)),
  /** Documents list them, too, so what came back is still among those that left. */
  'ShipmentItem.batchCloths': (line, company) =>
    hasLeft(company.read(line, 'shipment')?.status) ? onPapers(line, company) : rollsOn(line, company),
  'ShipmentItem.batchQuantity': pickedQuantity,
  'ShipmentItem.allocatedQuantity': pickedQuantity,
  'ShipmentItem.shippedQuantity': pickedQuantity,
  'ShipmentItem.allocatedQuantityWithUnit': pickedText,
  'ShipmentItem.balanceQuantityWithUnit': pickedText,
  'ShipmentItem.allocatedSecondaryQuantityWithUnit': (line, company) =>
    asLine(
      onPapers(line, company).flatMap(({ secondaryLabelValue: value, secondaryLabelUnit: unit }) =>
        value ? [{ value, unit }] : [],
      ),
    ),
  'ShipmentItem.totalLabelQuantitiesWithUnit': (line, company) =>
    asLine(onPapers(line, company).map(label)) ?? '',
  'ShipmentItem.labelQuantity': (line, company) =>
    rollFigures(unitOf(line), onPapers(line, company), company).label,
  'ShipmentItem.deductQuantity': (line, company) =>
    rollFigures(unitOf(line), onPapers(line, company), company).deducted,
  'ShipmentItem.shippedYard': (line, company) => totalIn('yard', picked(line, company)),
  'ShipmentItem^CreatedAt': (line, company) => company.read(line, 'shipment.createdAt'),
  'ShipmentItem.shippedPrice': (line, company) =>
    typeof line.price === 'number' ? worthOf(line, company) : null,
  'ShipmentItem.priceUnit': priceUnit,
  'ShipmentItem.images': picturesOrNull,
  /** Whose goods a line is: what was merged remembers that. */
  'ShipmentItem.mergedOrders': (line, company) => {
    // The order of the line's own order item comes first, then the orders remembered from a merge,
    // and last the order of the shipment.
    const ordered = company.find('OrderItem', line.orderItemId)?.orderId;
    const own = ordered
      ? [ordered]
      : (line.mergedOrderIds ?? [company.find('Shipment', line.shipmentId)?.orderId]);
    // An id that is missing, or whose order is not found, drops out of the list instead of leaving
    // a gap.
    return own.flatMap((id: string | undefined) => company.find('Order', id) ?? []);
  },

  'Shipment?orderId': (shipment, id, company) =>
    shipment.orderId === id ||
    lines(shipment, company).some(({ mergedOrderIds }) => mergedOrderIds?.includes(id)),
  'Shipment.totalQuantitiesWithUnit': (shipment, company) => asLine(wanted(shipment, company)) ?? '',
  'Shipment.totalMergedQuantities': (shipment, company) => asTexts(wanted(shipment, company)),
  'Shipment.expectedBatchCount': (shipment, company) =>
    sum(company.list(shipment, 'items.expectedBatchCount')),
  'Shipment.shippedCount': (shipment, company) => sum(company.list(shipment, 'items.batchCount')),
  'Shipment.totalLabelQuantitiesWithUnit': (shipment, company) =>
    asLine(lines(shipment, company).flatMap((line) => onPapers(line, company).map(label))) ?? '',
  'Shipment.quantityUnit': (shipment, company) => {
    // There is one total for each unit. Lines in metres and kilograms give two, and a shipment
    // without lines gives none; in both cases no single unit can be named.
    const units = totals(wanted(shipment, company));
    return units.length === 1 ? units[0].unit : null;
  },
  'Shipment.productVariant': (shipment, company) => company.read(shipment, 'items.productVariant') ?? null,
  'Shipment.taxInclusive': (shipment, company) => lines(shipment, company).some((line) => line.taxInclusive),
  'Shipment.receiverName': (shipment, company) =>
    shipment.receiverName ?? company.read(shipment, 'contact.name') ?? null,
  'Shipment.receiverMobile': (shipment, company) =>
    shipment.receiverMobile ?? company.read(shipment, 'contact.mobile') ?? null,
  'Shipment.addressText': (shipment, company) =>
    shipment.addressText ?? addressText(company.find('Address', shipment.addressId)),
  'Shipment.possibleOrders': (shipment, company) =>
    [...new Set([shipment.orderId, ...company.list(shipment, 'items.orderItem.order.id')])].flatMap(
      (orderId) => (orderId ? [{ orderId }] : []),
    ),
  'Shipment.receivables': charges,
  'Shipment.toCurrencyUnit': paperCurrency,
  'Shipment.totalShippedPriceWithManual': onPaper(worth),
  'Shipment.totalShippedPriceWithManualDecimalDeduction': onPaper(goodsAmount),
  'Shipment.groupedBatchCloths': (shipment, company, { sorted, orderBy }) =>
    lines(shipment, company).map((line) =>
      documentGroup(line, inOrder(onPapers(line, company), sorted, orderBy?.field), company, {
        shipmentItem: line,
        orderItem: company.find('OrderItem', line.orderItemId) ?? null,
        shippedPrice: worthOf(line, company),
        loose: looseVats(line, company),
      }),
    ),

  'Query.nextShipment': ({ id }, company) => {
    // The newest comes first, so the next one is the next older shipment. The oldest has none
    // after it, and an unknown id gives index -1; both answer null.
    const all = company.search('Shipment', 'shipments', newest);
    const index = all.findIndex((shipment) => shipment.id === id);
    return (index >= 0 && all[index + 1]) || null;
  },
  'Query.combinedShipment': ({ ids }, company) => {
    // Shipments that are not found are skipped, and the others keep the order in which their ids
    // were asked for.
    const found: Row[] = ids.flatMap((id: string) => company.find('Shipment', id) ?? []);
    if (!found.length) return null;
    // Whatever is not set below is taken from the first shipment. The entry parts is what partsOf
    // looks for: through it, charges, currencies and exchange rates are still handled for each
    // shipment by itself.
    return {
      ...found[0],
      id: ids.join('+'),
      number: found.map(({ number }) => number).join('、'),
      items: found.flatMap((shipment) => lines(shipment, company)),
      // Where they left one after the other, no day is that of all.
      shippedAt:
        new Set(found.map(({ shippedAt }) => shippedAt?.slice(0, 10))).size === 1 ? found[0].shippedAt : null,
      parts: found,
    };
  },
  'Query.customerShipments': ({ status, customerId, ...args }, company) => {
    const found = company.search('Shipment', 'shipments', { ...newest, status, customerId });
    // The key joins status and customer, so a customer with shipments in two states gets two rows.
    // A Map keeps the order of insertion, so the rows follow the newest shipment of each group.
    const groups = Map.groupBy(found, (shipment) => `${shipment.status} ${shipment.customerId}`);
    const rows = [...groups].map(([id, shipments]) => ({
      id,
      status: shipments[0]!.status,
      customerId: shipments[0]!.customerId,
      quantityUnit: company.read(shipments[0]!, 'items.quantityUnit') ?? 'meter',
      shipments,
    }));
    // Paging comes after the grouping, so a page counts customers' groups and not shipments.
    return page(rows, args);
  },
  'Query.shipmentDyeVats': (args, company) => {
    // The filters on lines and vats are taken out here, and the rest goes to the search for
    // shipments. The argument page is renamed because the function page is needed below.
    const { vatNum, colorCodeCont, productNameCont, variantCategory, page: number, perPage, ...about } = args;
    // A filter that was left empty lets each line through.
    const holds = (line: Row, path: string, typed?: string | null) =>
      !typed || contains(typed)(company.list(line, path));
    const rows = company
      .search('Shipment', 'shipments', { ...newest, ...about })
      .filter(({ shippedAt }) => shippedAt)
      .flatMap((shipment) => lines(shipment, company))
      .filter(
        (line) =>
          (!variantCategory || company.read(line, 'productVariant.variantCategory') === variantCategory) &&
          holds(line, 'productVariant.variantCode', colorCodeCont) &&
          holds(line, 'productVariant.name', productNameCont),
      )
      .flatMap((line) => {
        // Each roll becomes an entry like those of loose goods, counted as one piece, so that both
        // can be grouped by vat together.
        const rolls = onPapers(line, company).map(
          (roll): Taken => ({
            vatNum: roll.dyeVat?.vatNum ?? null,
            batchCount: 1,
            amount: counted(unitOf(line), company)(roll),
          }),
        );
        // Two rolls of vat 7 with 30 and 20, and 10 drawn as one piece from stock of vat 7, become
        // one row with 3 pieces and a quantity of 60. Goods without a vat share the key null.
        const vats = Map.groupBy([...rolls, ...taken(line, company)], ({ vatNum }) => vatNum);
        return [...vats].map(([vat, goods]) => ({
          id: `${line.id} ${vat}`,
          shipmentItemId: line.id,
          vatNum: vat,
          batchCount: sum(goods.map(({ batchCount }) => batchCount)),
          quantity: totalIn(
            unitOf(line),
            goods.map(({ amount }) => amount),
          ),
          quantityUnit: unitOf(line),
        }));
      })
      .filter((row) => !vatNum || String(row.vatNum) === vatNum);
    // The vat filter has already run on the finished rows, so the page is cut from the matches
    // only.
    return page(rows, { page: number, perPage });
  },
  'Query.memos': ({ sourceId, category }) => (sourceId ? [{ id: 'delivery', name: memos[category] }] : []),
  'Query.memo': ({ sourceId, category }, company) => ({
    id: 'delivery',
    name: memos[category],
    fileLink: `${company.origin}/documents/${sourceId}/memo.png`,
  }),

  'ProductVariant.quantityInShipments': (variant, company) =>
    totalIn(unitOf(variant), shippedLines(variant, company).map(inUnit)),
  'ProductVariant.shippedQuantityInShipments': (variant, company) =>
    totalIn(unitOf(variant), gone(variant, company)),
  'ProductVariant.shippedQuantityLengthInShipments': (variant, company) =>
    textIn('meter', gone(variant, company)),
  'ProductVariant.shippedQuantityWeightInShipments': (variant, company) =>
    textIn('kg', gone(variant, company)),
  'ProductVariant.recentShipmentPrice': (variant, company, { customerId }) =>
    lastPrice(
      company,
      variant,
      shippedLines(variant, company).filter(
        (line) => !customerId || company.find('Shipment', line.shipmentId)?.customerId === customerId,
      ),
    ),
  'Product.inShipmentQuantity': (product, company) =>
    asLine(
      company.list(product, 'variants').flatMap((variant) => shippedLines(variant, company).map(inUnit)),
    ),

  'ShipmentPage.totalCount': ({ rows }) => rows.length,
  'ShipmentPage.totalShippedQuantityLength': pickedIn('meter', lines),
  'ShipmentPage.totalShippedQuantityWeight': pickedIn('kg', lines),
  'ShipmentItemPage.totalQuantityLength': pickedIn('meter'),
  'ShipmentItemPage.totalQuantityWeight': pickedIn('kg'),
};
