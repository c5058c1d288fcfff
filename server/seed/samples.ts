import type { Company } from '../engine/company.ts';
import { openApproval } from '../rules/approvals.ts';
import { add, day, dice, numbers } from './dice.ts';
import { factoriesFor } from './factories.ts';

/** What customers want to see before they order. */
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
  for (const [index, customer] of chance.some(company.all('Customer'), 32).entries()) {
    const status = states[Math.min(4, index >> 2)];
    const variant = chance.one(variants);
    const printed = !!variant.factoryPatternId;
    const scheduled = /^sampling|to_be_confirmed|finished/.test(status);
    const code = number(-index * 2);
    const item = add(company, 'StrikeOffItem', {
      code: `${code}-1`,
      productVariantId: variant.id,
      quantity: 3,
      quantityUnit: 'meter',
      factoryId: scheduled ? (printed ? printer : dyer) : null,
      price: printed ? 350 : 120,
      dueAt: day(8 - index * 2),
      producerIds: customer.connectorIds,
    });
    const task = add(company, 'StrikeOff', {
      number: code,
      status,
      customerId: customer.id,
      itemId: item.id,
      strikeOffTypeId: types[printed ? 1 : 0],
      dueAt: day(10 - index * 2),
      sellerIds: customer.connectorIds,
      producerIds: customer.connectorIds,
      creatorId: customer.connectorIds[0],
      createdAt: day(-index * 2, '11:20:00'),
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
        createdAt: day(Math.min(0, 4 - index * 2)),
      });
    }
  }
}
