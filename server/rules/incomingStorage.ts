/*
 * Derives the figures of goods receptions and their lines, and says what happens when one is
 * voided. Most figures of a line start at rollsOn, which finds the rolls that point back at the
 * line, and are then totalled in one unit and turned into a number, a percentage or a difference.
 * A reception adds up its lines, and a page of receptions adds up the lines of its rows. The rules
 * read what is stored at the time they are asked; only voiding hands work on to the stock and
 * billing helpers.
 */
import type { Company } from '../engine/company.ts';
import { page } from '../engine/filters.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { counted, isShipped, label, measured, rollFigures, rollRate } from './batchCloths.ts';
import { bill, billed, paymentsOf } from './bills.ts';
import { undo } from './factoryStocks.ts';
import {
  asLine,
  balance,
  inUnit,
  priceUnit,
  rounded,
  sum,
  textIn,
  textOf,
  totalIn,
  type Unit,
} from './quantities.ts';
import { takeBack } from './warehouseStocks.ts';

/**
 * Query arguments of a figure are passed on as this. Left out, `excludeParent` counts as true.
 */
type Sifted = { excludeParent?: boolean };

/** The rolls that a line became: what they were merged into later holds the same cloth. */
export function rollsOn({ id }: Row, company: Company, { excludeParent = true }: Sifted = {}) {
  // Found from the side of the roll, by its `receptionItemId`; the line itself holds no list of
  // them.
  const rolls = company.records.leadingTo('BatchCloth', 'receptionItemId', id);
  // A roll with children is dropped so that its cloth isn't counted twice. Of three rolls of which
  // one has children, two remain; with `excludeParent: false` all three do.
  return excludeParent ? rolls.filter((roll) => !company.list(roll, 'children').length) : rolls;
}

const unitOf = (line: Row) => inUnit(line).unit;
/**
 * Count, label and balance come out of one pass over the rolls, told in the unit of the line. The
 * rules below each pick one of them.
 */
const figures = (line: Row, company: Company, args?: Sifted) =>
  rollFigures(unitOf(line), rollsOn(line, company, args), company);
/** What was measured of the rolls, which may be known by their weight where the line is told in metres. */
const measuredIn = (unit: Unit, rolls: readonly Row[], company: Company) =>
  totalIn(unit, rolls.map(counted(unit, company, measured)));
/**
 * Also serves directly as the rule for `completedQuantity`, so its parameters have to stay in the
 * order in which rules are called.
 */
const rolled = (line: Row, company: Company, args?: Sifted) =>
  measuredIn(unitOf(line), rollsOn(line, company, args), company);
/**
 * The first roll speaks for all of them. A line without rolls, or whose first roll names no unit,
 * falls back to its own unit.
 */
const rollUnit = (line: Row, company: Company) =>
  rollsOn(line, company)[0]?.unifieldLabelUnit ?? unitOf(line);
/**
 * What is paid for comes from the financial quantities of the line, not from its rolls, so it may
 * differ from what was labelled or measured.
 */
const payable = (line: Row, company: Company) => sum(company.list(line, 'financialQuantities.quantity'));
const payableUnit = (line: Row, company: Company): Unit =>
  company.read(line, 'financialQuantities.quantityUnit') ?? unitOf(line);
/**
 * A percentage: 30 of 120 gives 25. A missing or zero whole gives 0 instead of a division by zero,
 * and more than the whole isn't capped, so 150 of 120 gives 125.
 */
const share = (part: number, whole: number | undefined) => (whole ? rounded((part / whole) * 100) : 0);

/** What one stage has more than the one before it; nothing before the stage has begun. */
const beyond = (later: number, earlier: number | undefined) => (later ? rounded(later - (earlier ?? 0)) : 0);

/** Figures of a reception that add up those of its lines. */
const added = [
  'ExpectedQuantity',
  'ExpectedBatchCount',
  'ExpectedDefectiveQuantity',
  'ExpectedDefectiveBatchCount',
  'ReceivedQuantity',
  'ReceivedBatchCount',
  'ReceivedDefectiveQuantity',
  'ReceivedDefectiveBatchCount',
] as const;

/**
 * Has to be filled before `incomingStorage` spreads it, because spreading copies only the keys
 * that are there at that moment.
 */
const sums: Rules = {};
for (const name of added) {
  // The field of the line is the same name with a small first letter: `ExpectedQuantity` makes
  // `Reception.totalExpectedQuantity` the sum of `expectedQuantity`.
  const own = name.charAt(0).toLowerCase() + name.slice(1);
  sums[`Reception.total${name}`] = (reception, company) =>
    sum(company.list(reception, 'items').map((line) => line[own]));
}

/** The day that a time range means: the one on which goods came in, or the one on which they were announced. */
const dayOf = ({ arrivedAt, createdAt }: Row, { arriving }: Record<string, unknown>): string =>
  ((arriving ? arrivedAt : createdAt) ?? '').slice(0, 10);

/**
 * Each line keeps its own unit beside its value, since the lines of one page may be told in
 * different ones; textIn gets the pairs and the unit asked for. A quantity not yet received counts
 * as 0.
 */
const received = (rows: readonly Row[], company: Company) =>
  rows.flatMap((reception) =>
    company
      .list(reception, 'items')
      .map((line) => ({ value: (line.receivedQuantity ?? 0) as number, unit: unitOf(line) })),
  );

/**
 * An entry with a question mark decides whether a reception passes one argument. Days are compared
 * as text, and a reception without the day in question passes neither `startDate` nor `endDate`.
 * `arriving` by itself means today, but once a range is given it only makes dayOf look at the
 * arrival instead of the creation.
 */
export const incomingStorage: Rules = {
  /** The rolls of a reception may go with it, unless they are picked. */
  'keeps Reception': [
    'items.BatchCloth.receptionItem.shipmentItem',
    'items.BatchCloth.receptionItem.transferShipmentItem',
    'items.BatchCloth.receptionItem.rawClothsShipmentItem',
    'Refund.reception',
    paymentsOf,
  ],
  'parts Reception': ['items'],
  'voided Reception': billed,
  'keeps ReceptionItem': ['BatchCloth.receptionItem'],
  /** The goods of the line are back where they came from, and nothing is owed for them. */
  'voided ReceptionItem': (line, company) => {
    takeBack(line, company);
    undo(company, line);
    // The bill is drawn up for the reception as a whole, so that is handed over and not the line.
    // The reception has to exist, as the exclamation mark checks nothing at run time.
    bill(company, company.records.get('Reception', line.receptionId)!);
  },

  /** Says only which record `receiverId` names. */
  'Reception?receiverType': () => true,
  'Reception?receiverId': ({ factoryId, supplierId }, id) => factoryId === id || supplierId === id,
  'Reception?arriving': ({ arrivedAt }, wanted, company, { startDate, endDate }) =>
    !wanted || !!startDate || !!endDate || arrivedAt?.slice(0, 10) === company.today(),
  'Reception?startDate': (reception, day, _, args) =>
    !!dayOf(reception, args) && dayOf(reception, args) >= day,
  'Reception?endDate': (reception, day, _, args) => !!dayOf(reception, args) && dayOf(reception, args) <= day,

  ...sums,
  'Reception.totalBatchCount': (reception, company) => sum(company.list(reception, 'items.totalBatchCount')),
  'Reception.totalLabelQuantities': (reception, company) =>
    asLine(company.list(reception, 'items').flatMap((line) => rollsOn(line, company).map(label))),
  'Reception.variantCategory': ({ variantCategory, ...reception }, company) =>
    variantCategory ?? company.read(reception as Row, 'items.productVariant.variantCategory') ?? 'finished',
  'Reception.productVariant': (reception, company) => company.read(reception, 'items.productVariant') ?? null,
  'ReceptionPage.totalReceivedLength': ({ rows }, company) => textIn('meter', received(rows, company)),
  'ReceptionPage.totalReceivedWeight': ({ rows }, company) => textIn('kg', received(rows, company)),

  'Query.receptionDyeVats': (args, company) =>
    page(
      company.search('ReceptionItem', 'receptionDyeVats', args).map((line) => ({
        id: line.id,
        vatNum: line.dyeVatNumber || null,
        expectedQuantity: line.expectedQuantity ?? 0,
        receivedQuantity: line.receivedQuantity ?? 0,
        actualQuantity: rolled(line, company, { excludeParent: true }),
        labelQuantity: figures(line, company, { excludeParent: true }).label,
        quantityUnit: unitOf(line),
        receptionItem: line,
        reception: company.need('Reception', line.receptionId),
      })),
      args,
    ),
  /** What ever came in of a variant, or what work on goods costs: those that were bought are paid for with their purchase. */
  'Query.receptionItems': (args, company) =>
    page(
      company
        .search('ReceptionItem', 'receptionItems', args)
        .filter(
          ({ receptionId }) =>
            args.productVariantId || !company.find('Reception', receptionId)?.rawClothsReceptionId,
        ),
      args,
    ),
  'ReceptionItem^CreatedAt': (line, company) => company.read(line, 'reception.createdAt'),
  'ReceptionItem.totalBatchCount': (line, company, args) => figures(line, company, args).count,
  'ReceptionItem.completedBatchCount': (line, company, args) => figures(line, company, args).count,
  'ReceptionItem.completedQuantity': rolled,
  'ReceptionItem.completedQuantityWithLabelUnit': (line, company, args) =>
    textIn(rollUnit(line, company), rollsOn(line, company, args).map(measured)),
  'ReceptionItem.labelQuantity': (line, company, args) => figures(line, company, args).label,
  'ReceptionItem.totalBatchClothsQuantity': (line, company, args) => ({
    value: figures(line, company, args).balance,
    unit: unitOf(line),
  }),
  'ReceptionItem.receivedQuantityWithLabelUnit': (line) =>
    textOf(unitOf(line), [{ value: line.receivedQuantity ?? 0, unit: unitOf(line) }]),
  'ReceptionItem.totalFinancialQuantity': payable,
  'ReceptionItem.batchCountProgress': (line, company) =>
    share(figures(line, company).count, line.receivedBatchCount || line.expectedBatchCount),
  'ReceptionItem.quantityProgress': (line, company) =>
    share(rolled(line, company), line.receivedQuantity || line.expectedQuantity),
  'ReceptionItem.receivedExpectedDiff': ({ receivedQuantity, expectedQuantity }) =>
    beyond(receivedQuantity, expectedQuantity),
  'ReceptionItem.completedReceivedDiff': (line, company, args) =>
    beyond(rolled(line, company, args), line.receivedQuantity),
  'ReceptionItem.labelCompletedDiff': (line, company, args) => {
    // Label and measure must be told in the same unit, or their difference would mean nothing.
    const [unit, rolls] = [rollUnit(line, company), rollsOn(line, company, args)];
    // Unlike the other differences this one doesn't wait for the later stage to begin: labels of
    // 98 against 100 measured give -2, and labels without any measure count in full.
    return rounded(rollFigures(unit, rolls, company).label - measuredIn(unit, rolls, company));
  },
  'ReceptionItem.shippedLabelDiff': (line, company) => {
    const rolls = rollsOn(line, company);
    const unit = rollUnit(line, company);
    // Only shipped rolls stand on the left, but the labels of all rolls on the right. With two
    // rolls labelled 50 each, one of them shipped with a balance of 50, the result is -50; before
    // anything is shipped it is 0, not -100.
    return beyond(totalIn(unit, rolls.filter(isShipped).map(balance)), totalIn(unit, rolls.map(label)));
  },
  /** Nothing, where it is paid by weight and nobody knows what the rolls weigh. */
  'ReceptionItem.financialLabelDiff': (line, company) => {
    const [unit, rolls] = [payableUnit(line, company), rollsOn(line, company)];
    // One roll without a rate is enough to give up, because its label would be lacking from the
    // total and the payable quantity would look too high. A line without rolls counts as known.
    const isKnown = rolls.every((roll) => rollRate(unit, roll, company) !== undefined);
    return isKnown ? beyond(payable(line, company), rollFigures(unit, rolls, company).label) : 0;
  },
  'ReceptionItem.unifieldLabelUnit': rollUnit,
  'ReceptionItem.unifieldShippedUnit': rollUnit,
  'ReceptionItem.unifiedFinancialQuantityUnit': payableUnit,
  'ReceptionItem.priceUnit': priceUnit,
  'ReceptionItem.detailQuantities': (line, company) => {
    const graded = company.list(line, 'financialQuantities.detailQuantities');
    // Without graded quantities each roll stands for one detail, by the bare value of its balance.
    // `detailBatchCount` counts whichever list comes out here.
    return graded.length ? graded : rollsOn(line, company).map((roll) => balance(roll).value);
  },
  'ReceptionItem.detailBatchCount': (line, company) => company.list(line, 'detailQuantities').length,
};
