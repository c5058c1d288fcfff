import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { openApproval } from '../rules/approvals.ts';
import { add, day, dice, numbers, offsetOf } from './dice.ts';
import { factoriesFor } from './factories.ts';
import { ordersInProduction } from './productions.ts';

type Wish = { customer: Row; variant: Row; status: string; offset: number; orderId?: string };

/** What customers want to see before they order, or before their goods are made. */
export function seedSamples(company: Company) {
  const chance = dice(113);
  const types = ['色样', '花样'].map(
    (name, index) => add(company, 'StrikeOffType', { name, default: !index }).id,
  );
  const [dyer, printer] = ['dyeing', 'printing'].map((type) => factoriesFor(company, type)[0].id);
  const manager = company.all('Employee')[1];
  const variants = company.all('ProductVariant').filter(({ productId }) => productId);
  const number = numbers('DY');
  const states = company.shape.enumValues('StrikeOffStatus');
  const wishes: Wish[] = chance.some(company.all('Customer'), 32).map((customer, index) => ({
    customer,
    variant: chance.one(variants),
    status: states[Math.min(4, index >> 2)],
    offset: -index * 2,
  }));
  // Goods for abroad are sampled once more before they are made.
  for (const { order, progress } of ordersInProduction(company)) {
    if (company.read(order, 'orderType.name') !== '外贸订单') continue;
    wishes.push({
      customer: company.need('Customer', order.customerId),
      variant: company.read(order, 'items.productVariant'),
      status: progress < 0.5 ? chance.one(['pending_sampling', 'sampling', 'to_be_confirmed']) : 'finished',
      offset: Math.min(0, offsetOf(order.createdAt) + 2),
      orderId: order.id,
    });
  }
  for (const { customer, variant, status, offset, orderId = null } of wishes) {
    const printed = !!variant.factoryPatternId;
    const scheduled = /^sampling|to_be_confirmed|finished/.test(status);
    const code = number(offset);
    const item = add(company, 'StrikeOffItem', {
      code: `${code}-1`,
      productVariantId: variant.id,
      quantity: 3,
      quantityUnit: 'meter',
      factoryId: scheduled ? (printed ? printer : dyer) : null,
      price: printed ? 350 : 120,
      dueAt: day(offset + 8),
      producerIds: customer.connectorIds,
    });
    const task = add(company, 'StrikeOff', {
      number: code,
      status,
      orderId,
      customerId: customer.id,
      itemId: item.id,
      strikeOffTypeId: types[printed ? 1 : 0],
      dueAt: day(offset + 10),
      sellerIds: customer.connectorIds,
      producerIds: customer.connectorIds,
      creatorId: customer.connectorIds[0],
      createdAt: day(offset, '11:20:00'),
    });
    if (status === 'pending_approval') {
      const viewer = company.need('Employee', task.creatorId);
      const approval = openApproval(company.as({ viewer }), task, [manager.id], '客户首次打样');
      company.records.put({ ...task, creationAuditingId: approval.id });
    }
    for (const letter of scheduled && status !== 'sampling' ? ['A', 'B'] : []) {
      add(company, 'Sample', {
        code: `${code}-${letter}`,
        strikeOffItemId: item.id,
        factoryId: item.factoryId,
        productVariantId: variant.id,
        quantity: 1,
        price: item.price,
        creatorId: customer.connectorIds[0],
        createdAt: day(Math.min(0, offset + 4)),
      });
    }
  }
}
