import type { Company } from '../engine/company.ts';
import { freeRolls } from './batchCloths.ts';
import { add, day, dice, numbers } from './dice.ts';
import { warehouseNamed } from './warehouse.ts';

/** Rolls that are kept for customers who haven't ordered yet. */
export function seedPreorders(company: Company) {
  const chance = dice(107);
  const customers = company.all('Customer');
  const variants = company
    .all('ProductVariant')
    .filter(
      ({ productId, sample, variantCategory }) => productId && !sample && variantCategory === 'finished',
    );
  const number = numbers('YZ');
  for (let index = 0; index < 26; index++) {
    const customer = chance.one(customers);
    const completed = index > 7;
    const preorder = add(company, 'Preorder', {
      number: number(-index),
      status: completed ? 'completed' : 'picking',
      warehouseId: warehouseNamed(company, '成品仓').id,
      variantCategory: 'finished',
      customerId: customer.id,
      currencyUnit: 'rmb',
      ...(completed && { allocateFinishedById: customer.connectorIds[0] }),
      creatorId: customer.connectorIds[0],
      createdAt: day(-index, '10:30:00'),
    });
    for (const variant of chance.some(variants, chance.between(1, 2))) {
      const rolls = freeRolls(company, variant.id).slice(0, 2);
      const item = add(company, 'PreorderItem', {
        preorderId: preorder.id,
        productVariantId: variant.id,
        holdInterval: 15,
        remainderDays: Math.max(0, 15 - index),
        batchCount: rolls.length,
        quantity: variant.quantityUnit === 'kg' ? 44 : 128,
        quantityUnit: variant.quantityUnit,
        createdAt: preorder.createdAt,
      });
      for (const roll of completed ? rolls : []) {
        company.records.put({
          ...roll,
          allocStatus: 'holding',
          hold: { holdType: 'PreorderItem', holdId: item.id },
        });
      }
    }
  }
}
