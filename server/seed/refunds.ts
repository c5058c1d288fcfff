/*
 * Plays out refunds for the last 28 delivered shipments that were not free. Each is created and
 * moved on through the same named actions that employees call, with the seller acting for most
 * steps and the boss approving. How far a refund gets depends on its place in the list. Shipments,
 * their rolls and the warehouse must exist beforehand.
 */
import type { Company } from '../engine/company.ts';
import { boss, by, day, dice, offsetOf } from './dice.ts';
import { warehouseNamed } from './warehouse.ts';

const reasons = ['色差超过半级', '门幅偏窄 3 厘米', '缩水率不合格', '客户订错颜色', '布面有油污'];

/** How far a refund has come: every status that one of its type can have, most of them done. */
const ways = {
  return: [
    [],
    ['approve'],
    ['approve', 'back'],
    ['approve', 'back', 'store'],
    ['approve', 'back', 'store', 'finish'],
  ],
  repair: [
    ['approve', 'back'],
    ['approve', 'back', 'repair'],
    ['approve', 'back', 'repair', 'finish'],
  ],
};

/** Goods that customers send back, a roll or two of what they were shipped. */
export function seedRefunds(company: Company) {
  const chance = dice(103);
  const warehouseId = warehouseNamed(company, '成品仓').id;
  const shipped = company.all('Shipment').filter(({ status, free }) => status === 'delivered' && !free);
  // Reversed, so the last shipment has index 0 and its refund has come the least far.
  for (const [index, shipment] of shipped.slice(-28).toReversed().entries()) {
    const offset = Math.min(0, offsetOf(shipment.shippedAt) + 6);
    const at = (time: string) =>
      by(company, company.need('Employee', shipment.sellerIds[0]), day(offset, time));
    const [line] = company.list(shipment, 'items');
    const rolls = company.records.leadingTo('BatchCloth', 'shipmentItemId', line.id).slice(0, 2);
    // Indexes 6, 13, 20 and 27 become repairs.
    const refundType = index % 7 === 6 ? 'repair' : 'return';
    // Adds up the labels of at most two rolls, to one decimal: 61.32 and 58.5 give 119.8.
    const quantity = Math.round(rolls.reduce((sum, roll) => sum + roll.unifieldLabelValue, 0) * 10) / 10;
    const { refund } = at('13:20:00')('createRefund', {
      refundableType: 'BaseShipment',
      refundableId: shipment.id,
      refundType,
      reason: chance.one(reasons),
      warehouseId,
      items: [{ itemRefundableId: line.id, itemRefundableType: 'ShipmentItem', quantity }],
    });
    const [returned] = company.list(refund, 'items');
    const steps = ways[refundType];
    // Returns go one stage further every four indexes, so 0 to 3 have no step and 16 onwards have
    // all. Repairs are rarer and shift by 3: index 6 takes the first list, 13 the second, 20 and
    // 27 the last.
    for (const step of steps[Math.min(index >> (refundType === 'repair' ? 3 : 2), steps.length - 1)]!) {
      const { creationAuditingId: id } = refund;
      const action = { id: refund.id, action: step };
      const items = rolls.map(({ code }) => ({ batchClothCode: code }));
      if (step === 'approve') {
        // A refund created without an approval has nothing to approve, and the next step follows
        // directly.
        if (id)
          by(company, boss(company), day(offset, '14:10:00'))('updateAuditingStatus2', { id, event: step });
      } else if (step === 'back')
        at('15:30:00')('returnBatchClothToStock', { refundItemId: returned.id, items });
      else
        at('16:40:00')(
          refundType === 'return' ? 'updateRefundReturnStatus' : 'updateRefundRepairStatus',
          action,
        );
    }
  }
}
