/*
 * Creates refunds on purchases, leads them through the steps of their type and works out what has
 * gone back and what it is worth. A new refund waits for approval or is ready at once; an approval
 * releases it, and one mutation per type then moves its status. Goods leave as rolls or as draws
 * from warehouse stock, and the returned figures are derived from those records. Status moves and
 * draws end in billing, which has to run after the change it bills.
 */
import { type PurchaseRefundType, purchaseRefundSteps } from '../../App/Utilities/purchaseSteps.ts';
import type { Company } from '../engine/company.ts';
import { upperFirst } from '../engine/names.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { openApproval, tell } from './approvals.ts';
import { rollFigures } from './batchCloths.ts';
import { bill, billed, paymentsOf } from './bills.ts';
import { isGranted, staffGranted } from './permits.ts';
import { asLine, inUnit, rounded, sum } from './quantities.ts';
import { callOffAll } from './rollMoves.ts';
import { partner } from './shared.ts';
import { draw, giveBack } from './warehouseStocks.ts';

type Input = Record<string, any>;
type Steps = Record<string, { from: readonly string[]; to: string }>;

const stepsOf = ({ refundType }: Row): Steps => purchaseRefundSteps[refundType as PurchaseRefundType];

/** What has gone back so far: rolls, and quantities without them. */
function returned(line: Row, company: Company) {
  const rolls = rollFigures(inUnit(line).unit, company.list(line, 'batchCloths'), company);
  const drawn: Row[] = company.list(line, 'warehouseStockHistories');
  // Draws are recorded as negative quantities, so subtracting them adds what left: no rolls and
  // one draw of 40 give 0 − (−40) = 40.
  return {
    quantity: rounded(rolls.balance - sum(drawn.map(({ quantity }) => quantity))),
    batchCount: rolls.count - sum(drawn.map(({ batchCount }) => batchCount)),
  };
}

const worth = (line: Row) => rounded((line.price ?? 0) * inUnit(line).value);

/** What the supplier gives back: for what has come back to him or, where only money moves, all that was agreed. */
function refunded(line: Row, company: Company) {
  const { refundType, status } = company.records.get('PurchaseRefund', line.purchaseRefundId)!;
  // No goods move here, so the whole line counts at once on finishing: 1 metre at 6.5 is 0 before
  // and 6.5 after.
  if (refundType === 'financial') return status === 'financial_finished' ? worth(line) : 0;
  // Follows the goods, not the status: 40 of 60 metres sent back at 6.5 make 260.
  return rounded((line.price ?? 0) * returned(line, company).quantity);
}

function lineOf(company: Company, purchase: Row | undefined, { itemRefundableId, ...item }: Input) {
  const source = itemRefundableId && company.need('RawClothsReceptionItem', itemRefundableId);
  if (source && source.receptionId !== purchase?.id) throw new Refusal('该产品不在此采购单');
  const { quantity = 0, batchCount = 0 } = item;
  // A number of rolls alone is enough. Such a line has quantity 0, so it adds nothing to the total
  // amount.
  if (!(quantity > 0 || batchCount > 0)) throw new Refusal('请填写退货数量或匹数');
  const variant = company.need('ProductVariant', item.productVariantId ?? source?.productVariantId);
  // The input comes before the purchase line, and the unit of the variant is the last resort. The
  // count goes to `expectedBatchCount` because `batchCount` is a computed field that tells what
  // has really gone back.
  return {
    productVariantId: variant.id,
    quantity,
    expectedBatchCount: batchCount,
    quantityUnit: item.quantityUnit ?? source?.quantityUnit ?? variant.quantityUnit,
    price: item.price ?? source?.price,
    rawNum: source?.rawNum,
  };
}

/** Whoever may approve returns to suppliers decides on those of the others. */
function makeRefund(company: Company, input: Input) {
  const { refundableType, refundableId, noticerIds = [], items, ...values } = input;
  if (!items.length) throw new Refusal('请至少添加一款产品');
  const purchase =
    refundableType === 'RawClothsReception' ? company.need('RawClothsReception', refundableId) : undefined;
  const { shipperType, shipperId } = purchase ?? values;
  if (!partner(company, shipperType, shipperId)) throw new Refusal('请选择供应商或工厂');
  company.need('Warehouse', values.warehouseId);
  // Empty in two cases: the creator may approve, or nobody is granted it. The refund then starts
  // at `to_be_confirmed`.
  const approverIds = isGranted(company, 'PurchaseRefund', 'approve')
    ? []
    : staffGranted(company, 'PurchaseRefund', 'approve');
  // The fields after `values` override the input, so a status or number sent along has no effect.
  const refund = company.create('PurchaseRefund', {
    ...values,
    shipperType,
    shipperId,
    number: company.nextNumber('PurchaseRefund', 'number', 'CT'),
    status: approverIds.length ? 'pending_approval' : 'to_be_confirmed',
    currencyUnit: purchase?.currencyUnit ?? 'rmb',
    rawClothsReceptionId: purchase?.id,
    orderId: refundableType === 'Order' ? refundableId : purchase?.orderId,
    items: items.map((item: Input) => lineOf(company, purchase, item)),
  });
  tell(company, noticerIds, refund, 'purchaseRefund.create', `采购退货单 ${refund.number} 已创建`);
  if (!approverIds.length) return;
  // The approval needs a refund to point to, so it is opened after the creation and its id is
  // written back in a second step.
  const { id: creationAuditingId } = openApproval(company, refund, approverIds, refund.reason);
  company.update('PurchaseRefund', refund.id, { creationAuditingId });
}

const move =
  (type: PurchaseRefundType) =>
  ({ id, action }: Input, company: Company) => {
    const refund = company.need('PurchaseRefund', id);
    const { from, to } = (purchaseRefundSteps[type] as Steps)[action]!;
    // Each mutation serves one type, and the stored status must be one that the action starts
    // from. A `send` repeated on an exchange that is already `exchanging` is refused.
    if (refund.refundType !== type || !from.includes(refund.status)) {
      throw new Refusal(`采购退货单 ${refund.number} 的状态已改变`);
    }
    // The status must be stored before billing: a financial refund is worth 0 until the records
    // say `financial_finished`.
    bill(company, company.update('PurchaseRefund', id, { status: to }));
    const text = company.shape.textOf(`PurchaseRefund${upperFirst(type)}Action`, action);
    tell(company, refund.creatorId ? [refund.creatorId] : [], refund, `purchaseRefund.${action}`, text);
  };

export const purchaseRefunds: Rules = {
  'keeps PurchaseRefund': [paymentsOf],
  'parts PurchaseRefund': ['items'],
  'voided PurchaseRefund': billed,
  'new PurchaseRefund': () => ({ refundType: 'return', status: 'pending_approval' }),
  'decided PurchaseRefund': (refund, { status }, company) => {
    // Only a refund that still waits is released, so a late approval cannot set back one that has
    // moved on. A refusal changes nothing here.
    if (status !== 'approved' || refund.status !== 'pending_approval') return;
    company.update('PurchaseRefund', refund.id, { status: 'to_be_confirmed' });
  },
  'voided PurchaseRefundItem': (line, company) => {
    // Goods leave in two ways, so both are undone: draws return to stock here, and the rolls are
    // called off next.
    giveBack(company, line);
    callOffAll(company, line, company.records.get('PurchaseRefund', line.purchaseRefundId)!);
  },

  'Mutation.createPurchaseRefund': (input, company) => makeRefund(company, input),
  'Mutation.updatePurchaseRefundReturnStatus': move('return'),
  'Mutation.updatePurchaseFinancialStatus': move('financial'),
  'Mutation.updatePurchaseExchangeStatus': move('exchange'),
  'Mutation.updatePurchaseRefundItemStock': ({ purchaseRefundItemId, stockInfo }, company) => {
    const { purchaseRefundId } = company.need('PurchaseRefundItem', purchaseRefundItemId);
    const refund = company.need('PurchaseRefund', purchaseRefundId);
    // Only a waiting refund is blocked. Goods may still go back after `finish`, and the billing
    // below then raises the credit.
    if (refund.status === 'pending_approval') throw new Refusal(`采购退货单 ${refund.number} 尚未通过审核`);
    for (const { rawNum, ...goods } of stockInfo) {
      const line = company.need('PurchaseRefundItem', purchaseRefundItemId);
      draw(company, line, company.read(refund, 'warehouse'), { ...goods, vatNum: rawNum });
    }
    // Once, after the last draw, so that the bill covers all entries: 40 and 10 metres at 6.5 make
    // 325.
    bill(company, refund);
  },

  'PurchaseRefund.permittedActions': (refund) =>
    Object.entries(stepsOf(refund))
      .filter(([, { from }]) => from.includes(refund.status))
      .map(([name]) => name),
  'PurchaseRefund.totalQuantity': (refund, company) => asLine(company.list(refund, 'items').map(inUnit)),
  'PurchaseRefund.totalAmount': (refund, company) => sum(company.list(refund, 'items').map(worth)),
  'PurchaseRefund.shipperName': ({ shipperName, shipperType, shipperId }, company) =>
    shipperName ?? partner(company, shipperType, shipperId)?.name ?? null,
  'PurchaseRefundItem.batchQuantity': (line, company) => returned(line, company).quantity,
  'PurchaseRefundItem.batchCount': (line, company) => returned(line, company).batchCount,
  'PurchaseRefundItem.refundedMoney': refunded,
};
