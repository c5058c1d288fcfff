import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { rollFigures } from './batchCloths.ts';
import { asLine, asTexts, balance, inUnit, rounded, sum, totalIn } from './quantities.ts';
import { partner } from './shared.ts';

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

export const refunds: Rules = {
  'parts Refund': ['items', 'refundReceivable'],
  'parts PurchaseRefund': ['items'],

  'new Refund': () => ({ refundType: 'return', status: 'pending_approval' }),
  'new PurchaseRefund': () => ({ refundType: 'return', status: 'pending_approval' }),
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

  'PurchaseRefundItem.batchQuantity': (line, company) => figures(line, company).balance,
  'PurchaseRefundItem.batchCount': (line, company) => figures(line, company).count,
  'PurchaseRefund.totalQuantity': (refund, company) => asLine(company.list(refund, 'items').map(inUnit)),
  'PurchaseRefund.totalAmount': (refund, company) =>
    sum(company.list(refund, 'items').map((line) => (line.price ?? 0) * inUnit(line).value)),
  'PurchaseRefund.shipperName': ({ shipperName, shipperType, shipperId }, company) =>
    shipperName ?? partner(company, shipperType, shipperId)?.name ?? null,
};
