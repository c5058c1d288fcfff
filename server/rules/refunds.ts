import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { addRoll, withCode } from './batchClothChanges.ts';
import { isStored, rollFigures } from './batchCloths.ts';
import { billed, paymentsOf } from './bills.ts';
import { asTexts, balance, inUnit, rounded, sum, totalIn } from './quantities.ts';
import { callOff, giveBack, sentAway } from './returns.ts';
import { positionIn } from './warehouse.ts';

const returned = (line: Row, company: Company): Row[] => company.list(line, 'batchCloths');
const figures = (line: Row, company: Company) => rollFigures(inUnit(line).unit, returned(line, company));
const firstUnit = (line: Row, company: Company) =>
  returned(line, company)[0]?.unifieldLabelUnit ?? inUnit(line).unit;
const due = (line: Row) => line.money ?? rounded((line.price ?? 0) * inUnit(line).value);

const statusCounts = (rows: readonly Row[], type: string) =>
  [
    ...Map.groupBy(
      rows.filter(({ refundType }) => (refundType ?? 'return') === type),
      ({ status }) => status,
    ),
  ].map(([value, own]) => ({ value, count: own.length }));

type Code = { batchClothCode: string };

function suited(roll: Row, line: Row) {
  if (roll.productVariantId !== line.productVariantId) throw new Refusal(`布匹 ${roll.code} 的规格不符`);
  return roll;
}

/** Where goods lie that come back with this line, and what their labels said then. */
function takenBack(company: Company, { refundId }: Row, roll: Row) {
  return {
    stockStatus: 'in_stock',
    stockPositionId: positionIn(company, company.need('Refund', refundId).warehouseId),
    cachedRefundLabel: roll.unifieldLabelValue,
    cachedRefundDeduct: roll.unifieldDeductValue ?? 0,
  };
}

export const refunds: Rules = {
  'keeps Refund': [paymentsOf],
  'parts Refund': ['items'],
  'voided Refund': billed,

  'new Refund': () => ({ refundType: 'return', status: 'pending_approval' }),
  /** What was refused waits for its seller to mend it or to void it. */
  'decided Refund': (refund, { status }, company) => {
    if (status === 'approved') company.update('Refund', refund.id, { status: 'to_be_confirmed' });
  },
  'Query.orphanEnumItems': ({ name }, { shape }) =>
    shape.enumValues(name).map((value) => ({ name: value, description: shape.textOf(name, value) })),
  'Query.refundsMeta': (args, company) => {
    const found = company.search('Refund', 'refundsMeta', args);
    return {
      totalCount: found.length,
      returnStatusCounts: statusCounts(found, 'return'),
      repairStatusCounts: statusCounts(found, 'repair'),
    };
  },
  'Refund?orderNumber': (refund, number, company) =>
    ['order', 'shipment.order', 'reception.order'].some(
      (path) => company.read(refund, `${path}.orderNumber`) === number,
    ),
  /** Says only which record `refundableId` names. */
  'Refund?refundableType': () => true,
  'Refund?refundableId': (refund, id) => [refund.orderId, refund.shipmentId, refund.receptionId].includes(id),
  'RefundItem.batchQuantity': (line, company) => figures(line, company).balance,
  'RefundItem.cachedBatchCount': (line, company) => figures(line, company).count,
  'RefundItem.firstLabelUnit': firstUnit,
  'RefundItem.cachedBatchQuantityWithFirstLabelUnit': (line, company) =>
    totalIn(firstUnit(line, company), returned(line, company).map(balance)),
  'RefundItem.quantityWithYard': (line) => totalIn('yard', [inUnit(line)]),
  'RefundItem.money': due,
  'Refund.totalQuantities': (refund, company) => asTexts(company.list(refund, 'items').map(inUnit)),
  'Refund.cachedBatchQuantity': (refund, company) =>
    asTexts(company.list(refund, 'items').flatMap((line) => returned(line, company).map(balance))),
  'Refund.sumMoney': (refund, company) => sum(company.list(refund, 'items').map(due)),
  'Refund.sumRefundedMoney': (refund, company) => sum(company.list(refund, 'items.refundedMoney')) || null,

  /** Those that the plans which mend the goods have received. */
  'RefundItem.returnFactoryBatchCloths': ({ refundId, productVariantId }, company) =>
    company.records
      .leadingTo('Production', 'refundId', refundId)
      .flatMap((plan) => company.list(plan, 'batchCloths'))
      .filter((roll) => roll.productVariantId === productVariantId),

  'Mutation.allocReturnToStock': ({ refundItemId, batchClothsInfo }, company) => {
    const line = company.need('RefundItem', refundItemId);
    const refund = company.need('Refund', line.refundId);
    const batchCloths = batchClothsInfo.map(({ quantity, quantityUnit }: Row) => {
      const { productVariantId } = line;
      const unit = quantityUnit ?? inUnit(line).unit;
      const roll = addRoll(company, { productVariantId, value: quantity, unit, manual: true });
      // Until now it was at the customer's.
      const shipped = { ...roll, stockStatus: 'shipped' };
      return giveBack(company, line, shipped, takenBack(company, line, roll), refund);
    });
    return { batchCloths };
  },
  'Mutation.returnBatchClothToStock': ({ refundItemId, items }, company) => {
    const line = company.need('RefundItem', refundItemId);
    for (const { batchClothCode } of items as Code[]) {
      const roll = suited(withCode(company, batchClothCode), line);
      if (isStored(roll)) throw new Refusal(`布匹 ${roll.code} 已在仓库`);
      giveBack(company, line, roll, takenBack(company, line, roll), company.need('Refund', line.refundId));
    }
  },
  'Mutation.returnBatchClothToShipper': ({ refundItemId, items }, company) => {
    const line = company.need('PurchaseRefundItem', refundItemId);
    const refund = company.need('PurchaseRefund', line.purchaseRefundId);
    for (const { batchClothCode } of items as Code[]) {
      const roll = suited(withCode(company, batchClothCode), line);
      if (!isStored(roll)) throw new Refusal(`布匹 ${roll.code} 不在仓库`);
      giveBack(company, line, roll, sentAway(company), refund);
    }
  },
  'Mutation.batchCancelReturnFromRefund': ({ batchCloths }, company) => {
    for (const { refundItemId, batchClothCodes } of batchCloths) {
      const line = company.need('RefundItem', refundItemId);
      callOff(company, line, batchClothCodes, company.need('Refund', line.refundId));
    }
  },
  'Mutation.batchCancelReturnFromPurchaseRefund': ({ batchCloths }, company) => {
    for (const { purchaseRefundItemId, batchClothCodes } of batchCloths) {
      const line = company.need('PurchaseRefundItem', purchaseRefundItemId);
      callOff(company, line, batchClothCodes, company.need('PurchaseRefund', line.purchaseRefundId));
    }
  },
};
