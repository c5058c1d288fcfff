import type { Company } from '../engine/company.ts';
import { openApproval } from '../rules/approvals.ts';
import { bill } from '../rules/bills.ts';
import { add, date, day, dice, numbers, offsetOf } from './dice.ts';
import { warehouseNamed } from './warehouse.ts';

const reasons = ['色差超过半级', '门幅偏窄 3 厘米', '缩水率不合格', '客户订错颜色', '布面有油污'];
const states = ['pending_approval', 'to_be_confirmed', 'in_store', 'return_finished'];

/** Goods that customers send back, a roll or two of what they were shipped. */
export function seedRefunds(company: Company) {
  const chance = dice(103);
  const manager = company.all('Employee')[1];
  const number = numbers('TH');
  const shipped = company.all('Shipment').filter(({ status, free }) => status === 'delivered' && !free);
  for (const [index, shipment] of shipped.slice(-28).toReversed().entries()) {
    const offset = Math.min(0, offsetOf(shipment.shippedAt) + 6);
    const status = states[Math.min(3, index >> 2)];
    const back = status === 'in_store' || status === 'return_finished';
    const refund = add(company, 'Refund', {
      number: number(offset),
      status,
      customerId: shipment.customerId,
      shipmentId: shipment.id,
      refundType: index % 7 === 6 ? 'repair' : 'return',
      currencyUnit: shipment.currencyUnit,
      reason: chance.one(reasons),
      returnedAt: date(offset),
      inStoredAt: back ? day(offset, '16:40:00') : null,
      warehouseId: warehouseNamed(company, '成品仓').id,
      creatorId: shipment.sellerIds[0],
      createdAt: day(offset, '13:20:00'),
    });
    const [line] = company.list(shipment, 'items');
    const rolls = company.records.leadingTo('BatchCloth', 'shipmentItemId', line.id).slice(0, 2);
    const quantity = Math.round(rolls.reduce((sum, roll) => sum + roll.unifieldLabelValue, 0) * 10) / 10;
    const { productVariantId, quantityUnit, price, orderItemId } = line;
    const money = Math.round(quantity * price * 100) / 100;
    add(company, 'RefundItem', {
      refundId: refund.id,
      shipmentItemId: line.id,
      orderItemId,
      productVariantId,
      quantity,
      quantityUnit,
      price,
      money,
      refundedMoney: status === 'return_finished' ? money : 0,
      batchClothIds: back ? rolls.map(({ id }) => id) : [],
    });
    const credit = bill(company, refund);
    if (credit) company.records.put({ ...credit, createdAt: refund.inStoredAt });
    if (status === 'pending_approval') {
      const viewer = company.need('Employee', refund.creatorId);
      const approval = openApproval(company.as({ viewer }), refund, [manager.id], refund.reason);
      company.records.put({ ...refund, creationAuditingId: approval.id });
    }
  }
}
