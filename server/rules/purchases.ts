/*
 * Works out the figures of purchases and their lines when they are read: what was bought, what
 * arrived, what is owed and which status applies. Two sets of figures run side by side. One
 * multiplies the quantity bought by its price; the other, for the payment, prefers agreed figures,
 * then what came of the deliveries, then what was bought. Totals of a purchase are built from its
 * lines, and those of a page from its purchases, so a change to a line helper shows at all levels.
 */
import { purchaseSteps } from '../../App/Utilities/purchaseSteps.ts';
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { label } from './batchCloths.ts';
import { billed, paymentsOf } from './bills.ts';
import { lastPrice } from './currencies.ts';
import { rollsOn } from './incomingStorage.ts';
import { passedOn, untransferred } from './purchaseArrivals.ts';
import {
  type Amount,
  asLine,
  asText,
  inUnit,
  moneyLine,
  priceUnit,
  rounded,
  sum,
  textIn,
} from './quantities.ts';
import { partner } from './shared.ts';

const lines = (purchase: Row, company: Company): Row[] => company.list(purchase, 'items');

/**
 * Only the unit comes from `inUnit`, metres if none is set. Its value would be wrong here, since
 * it reads `quantity` while a purchase line holds `purchasedQuantity`.
 */
const bought = (line: Row): Amount => ({ value: line.purchasedQuantity ?? 0, unit: inUnit(line).unit });
/**
 * A line without a price costs 0, for example in the totals. The `amount` field of a line checks
 * the price itself, to answer null instead.
 */
const cost = (line: Row) => rounded((line.price ?? 0) * bought(line).value);

/** The price as it was agreed on for the payment, else as it was bought. */
const payablePrice = (line: Row): number | null => line.financialPrice ?? line.price ?? null;

/** Whether it is known what came of a purchase that has arrived: nothing, once its deliveries were voided. */
function isCounted(line: Row, company: Company) {
  const purchase = company.read(line, 'reception');
  // Being `arrived` is not enough: without `handledAt` the line still counts with what was bought.
  // At 6.5, a line of 500 metres of which 480 were received is owed at 3250 before that and at
  // 3120 after. The status is read through `company` because it can differ from the stored one.
  return company.read(purchase, 'status') === 'arrived' && !!purchase.handledAt;
}

/** What the company owes for a line is what came of it, until other figures are agreed. */
const payable = (line: Row, company: Company): Amount => ({
  unit: line.financialUnit ?? bought(line).unit,
  value:
    line.financialQuantity ??
    (isCounted(line, company) ? passedOn(line, company).received : bought(line).value),
});
/**
 * Price and quantity fall back separately, so an agreed price of 6 alone on 500 metres not yet
 * counted gives 3000. An agreed 0 is kept as a figure, since only null and undefined fall through.
 */
const owed = (line: Row, company: Company) =>
  rounded((payablePrice(line) ?? 0) * payable(line, company).value);

/** A text with the units of all lines. */
const over = (amount: (line: Row, company: Company) => Amount) => (purchase: Row, company: Company) =>
  asLine(lines(purchase, company).map((line) => amount(line, company)));
/**
 * Adds bare numbers along a path, with missing ones as 0 and no regard to units. Where lines may
 * differ in unit, `over` keeps one amount for each.
 */
const count = (path: string) => (purchase: Row, company: Company) => sum(company.list(purchase, path));

/**
 * Each line is rounded before the sum, so the total equals the line amounts as shown: two lines of
 * 0.333 make 0.66, not 0.67. Figures agreed for the payment do not change it.
 */
const worth = (purchase: Row, company: Company) => sum(lines(purchase, company).map(cost));

/**
 * Goes from a variant to the purchase lines that point to it, across purchases and without a
 * filter. The recent price narrows them to one supplier itself.
 */
const boughtLines = ({ id }: Row, company: Company) =>
  company.records.leadingTo('RawClothsReceptionItem', 'productVariantId', id);

/**
 * Keyed by the status of the approval. Anything else, also a missing approval, finds no entry, and
 * the purchase then keeps its stored status.
 */
const decided: Record<string, string> = {
  approved: purchaseSteps.approve.to,
  refused: purchaseSteps.refuse.to,
};

/**
 * The status of a purchase is computed: once its approval is decided, the row may still say
 * `auditing`, and only a read through `company` gives the outcome. Code that takes `status`
 * straight from a row would miss it. The payment fields of a line work alike: the row holds a
 * figure only if one was agreed, while the computed field of the same name fills in the fallback.
 */
export const purchases: Rules = {
  'keeps RawClothsReception': ['receptions', 'rawClothsShipments', paymentsOf],
  'parts RawClothsReception': ['items'],
  'voided RawClothsReception': billed,

  'Query.rawClothsReceptionsMeta': (args, company) => {
    // The counts cover just the purchases that the given arguments find, not all there are.
    const found = company.search('RawClothsReception', 'rawClothsReceptionsMeta', args);
    // Compares the computed status, so a purchase whose approval has been decided is no longer
    // counted under `auditing`. One with a status outside the four below appears in no count, so
    // these need not add up to the number found.
    const having = (status: string) => found.filter((row) => company.read(row, 'status') === status).length;
    return {
      auditingCount: having('auditing'),
      purchasedCount: having('purchased'),
      arrivedCount: having('arrived'),
      rejectedCount: having('rejected'),
    };
  },
  'Product.inPurchaseQuantity': (product, company) =>
    asLine(company.list(product, 'variants').flatMap((variant) => boughtLines(variant, company).map(bought))),
  /** From the supplier for whom the variants were asked for. */
  'ProductVariant.recentRawClothsReceptionPrice': ({ askedFor, ...variant }, company) =>
    lastPrice(
      company,
      variant,
      boughtLines(variant, company).filter(
        (line) => !askedFor || company.read(line, 'reception')?.shipperId === askedFor,
      ),
    ),
  'RawClothsReceptionItem^CreatedAt': (line, company) => company.read(line, 'reception.createdAt'),
  'RawClothsReceptionItem.priceUnit': priceUnit,
  'RawClothsReceptionItem.payedAmount': cost,
  'RawClothsReceptionItem.amount': (line) => (typeof line.price === 'number' ? cost(line) : null),
  'RawClothsReceptionItem.stockQuantity': (line, company) => passedOn(line, company).stored,
  'RawClothsReceptionItem.shippedQuantity': (line, company) => passedOn(line, company).shipped,
  'RawClothsReceptionItem.receivedQuantity': (line, company) => passedOn(line, company).received,
  'RawClothsReceptionItem.untransferredQuantity': untransferred,
  'RawClothsReceptionItem.manualBatchCloths': (line, company) =>
    company
      .list(line, 'reception.receptions.items.BatchCloth.receptionItem')
      .filter((roll) => roll.manual && roll.productVariantId === line.productVariantId),
  'RawClothsReceptionItem.financialPrice': payablePrice,
  'RawClothsReceptionItem.financialUnit': (line, company) => payable(line, company).unit,
  'RawClothsReceptionItem.financialQuantity': (line, company) => payable(line, company).value,
  'RawClothsReceptionItem.financialQuantityWithUnit': (line, company) => asText(payable(line, company)),
  'RawClothsReceptionItem.financialBatchCount': (line, company) =>
    line.financialBatchCount ??
    (isCounted(line, company) ? passedOn(line, company).receivedCount : (line.purchasedBatchCount ?? 0)),
  'RawClothsReceptionItem.financialAmount': owed,

  /** Its approval decides what becomes of a purchase that waits for it. */
  'RawClothsReception.status': ({ status, creationAuditingId }, company) =>
    (status === 'auditing' && decided[company.find('Auditing', creationAuditingId)?.status]) || status,
  'RawClothsReception.shipperName': ({ shipperType, shipperId }, company) =>
    partner(company, shipperType, shipperId)?.name ?? null,
  'RawClothsReception.amount': worth,
  'RawClothsReception.totalPurchasedQuantity': over(bought),
  'RawClothsReception.totalPurchasedBatchCount': count('items.purchasedBatchCount'),
  'RawClothsReception.totalReceivedQuantity': over((line, company) => ({
    ...bought(line),
    value: passedOn(line, company).received,
  })),
  'RawClothsReception.totalReceivedBatchCount': (purchase, company) =>
    sum([
      ...company.list(purchase, 'receptions.items.receivedBatchCount'),
      ...company.list(purchase, 'rawClothsShipments.items.receivedBatchCount'),
    ]),
  'RawClothsReception.totalRealQuantity': (purchase, company) =>
    asLine(company.list(purchase, 'receptions.items').flatMap((line) => rollsOn(line, company).map(label))),
  'RawClothsReception.totalFinancialQuantity': count('items.financialQuantity'),
  'RawClothsReception.totalFinancialQuantityWithUnit': over(payable),
  'RawClothsReception.totalFinancialBatchCount': count('items.financialBatchCount'),
  'RawClothsReception.rawClothsShipmentsCount': (purchase, company) =>
    company.list(purchase, 'rawClothsShipments').length,
  'RawClothsReception.rawClothsShipmentQuantities': (purchase, company) =>
    asLine(company.list(purchase, 'rawClothsShipments.items').map(inUnit)),
  'RawClothsReception.rawClothsShipmentBatchCount': count('rawClothsShipments.items.batchCount'),

  'RawClothsReceptionPage.totalPurchasedLength': ({ rows }, company) =>
    textIn(
      'meter',
      rows.flatMap((row: Row) => lines(row, company).map(bought)),
    ),
  'RawClothsReceptionPage.totalPurchasedWeight': ({ rows }, company) =>
    textIn(
      'kg',
      rows.flatMap((row: Row) => lines(row, company).map(bought)),
    ),
  'RawClothsReceptionPage.totalPurchasedAmount': ({ rows }, company) =>
    [...Map.groupBy(rows as Row[], ({ currencyUnit }) => currencyUnit ?? 'rmb')].map(([currencyUnit, own]) =>
      moneyLine(own.map((row) => ({ value: worth(row, company), currencyUnit }))),
    ),
};
