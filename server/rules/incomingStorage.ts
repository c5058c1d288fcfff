import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { addRoll, change, withCode } from './batchClothChanges.ts';
import { isShipped, label, measured, rollFigures } from './batchCloths.ts';
import { asLine, balance, inUnit, priceUnit, rounded, sum, textIn, textOf, totalIn } from './quantities.ts';
import { positionIn } from './warehouse.ts';
import { takeBack } from './warehouseStocks.ts';

type Sifted = { excludeParent?: boolean };

/** The rolls that a line became. */
function rollsOn({ id }: Row, company: Company, { excludeParent }: Sifted = {}) {
  const rolls = company.records.leadingTo('BatchCloth', 'receptionItemId', id);
  return excludeParent ? rolls.filter((roll) => !company.list(roll, 'children').length) : rolls;
}

const unitOf = (line: Row) => inUnit(line).unit;
const figures = (line: Row, company: Company, args?: Sifted) =>
  rollFigures(unitOf(line), rollsOn(line, company, args));
const rolled = (line: Row, company: Company, args?: Sifted) =>
  totalIn(unitOf(line), rollsOn(line, company, args).map(measured));
const rollUnit = (line: Row, company: Company) =>
  rollsOn(line, company)[0]?.unifieldLabelUnit ?? unitOf(line);
const payable = (line: Row, company: Company) => sum(company.list(line, 'financialQuantities.quantity'));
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

const sums: Rules = {};
for (const name of added) {
  const own = name.charAt(0).toLowerCase() + name.slice(1);
  sums[`Reception.total${name}`] = (reception, company) =>
    sum(company.list(reception, 'items').map((line) => line[own]));
}

const received = (rows: readonly Row[], company: Company) =>
  rows.flatMap((reception) =>
    company
      .list(reception, 'items')
      .map((line) => ({ value: (line.receivedQuantity ?? 0) as number, unit: unitOf(line) })),
  );

export const incomingStorage: Rules = {
  'keeps Reception': ['items.BatchCloth.receptionItem'],
  'parts Reception': ['items'],
  'keeps ReceptionItem': ['BatchCloth.receptionItem'],
  'voided ReceptionItem': takeBack,

  'Mutation.allocBatchClothToReception': ({ receptionItemId, batchClothsInfo }, company) => {
    const line = company.need('ReceptionItem', receptionItemId);
    const reception = company.need('Reception', line.receptionId);
    if (reception.status === 'delivering') throw new Refusal('此入仓单尚未收货');
    const belongs = {
      receptionItemId: line.id,
      orderId: reception.orderId,
      possibleOrderItemId: line.orderItemId,
    };
    const batchCloths = batchClothsInfo.map(({ batchClothCode, ...typed }: Row) => {
      if (batchClothCode) {
        const roll = withCode(company, batchClothCode);
        if (roll.receptionItemId) throw new Refusal(`布匹 ${roll.code} 已入仓`);
        return change(company, roll, belongs, '入仓', reception);
      }
      const { quantity, quantityUnit, secondaryQuantity, secondaryQuantityUnit, ...more } = typed;
      return addRoll(company, {
        ...more,
        ...belongs,
        productVariantId: line.productVariantId,
        value: quantity,
        unit: quantityUnit ?? unitOf(line),
        secondaryValue: secondaryQuantity,
        secondaryUnit: secondaryQuantityUnit,
        stockPositionId: positionIn(company, reception.warehouseId),
        manual: true,
      });
    });
    return { batchCloths };
  },

  ...sums,
  'Reception.totalBatchCount': (reception, company) => sum(company.list(reception, 'items.totalBatchCount')),
  'Reception.totalLabelQuantities': (reception, company) =>
    asLine(company.list(reception, 'items').flatMap((line) => rollsOn(line, company).map(label))),
  'Reception.productVariant': (reception, company) => company.read(reception, 'items.productVariant') ?? null,
  'ReceptionPage.totalReceivedLength': ({ rows }, company) => textIn('meter', received(rows, company)),
  'ReceptionPage.totalReceivedWeight': ({ rows }, company) => textIn('kg', received(rows, company)),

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
  'ReceptionItem.labelCompletedDiff': (line, company, args) =>
    rounded(figures(line, company, args).label - rolled(line, company, args)),
  'ReceptionItem.shippedLabelDiff': (line, company) => {
    const rolls = rollsOn(line, company);
    const unit = rollUnit(line, company);
    return beyond(totalIn(unit, rolls.filter(isShipped).map(balance)), totalIn(unit, rolls.map(label)));
  },
  'ReceptionItem.financialLabelDiff': (line, company) =>
    beyond(payable(line, company), figures(line, company).label),
  'ReceptionItem.unifieldLabelUnit': rollUnit,
  'ReceptionItem.unifieldShippedUnit': rollUnit,
  'ReceptionItem.unifiedFinancialQuantityUnit': (line, company) =>
    company.read(line, 'financialQuantities.quantityUnit') ?? unitOf(line),
  'ReceptionItem.priceUnit': priceUnit,
  'ReceptionItem.detailQuantities': (line, company) => {
    const graded = company.list(line, 'financialQuantities.detailQuantities');
    return graded.length ? graded : rollsOn(line, company).map((roll) => balance(roll).value);
  },
  'ReceptionItem.detailBatchCount': (line, company) => company.list(line, 'detailQuantities').length,
};
