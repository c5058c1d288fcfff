import type { Company } from '../engine/company.ts';
import { freeRolls } from './batchCloths.ts';
import { add, day, dice, numbers } from './dice.ts';
import { warehouseNamed } from './warehouse.ts';

/** Goods sold from the yard. */
export function seedSpotOrders(company: Company) {
  const chance = dice(109);
  const customers = company.all('Customer');
  const variants = company
    .all('ProductVariant')
    .filter(
      ({ productId, sample, variantCategory }) => productId && !sample && variantCategory === 'finished',
    );
  const spot = numbers('XH');
  const states = ['picking', 'confirming', 'audit_pending', 'ready_to_ship', 'shipped'];

  for (let index = 0; index < 30; index++) {
    const customer = chance.one(customers);
    const [contact] = company.records.leadingTo('Contact', 'contactableId', customer.id);
    const [address] = company.records.leadingTo('Address', 'addressableId', customer.id);
    const status = states[Math.min(4, index >> 2)];
    const shipment = add(company, 'SpotOrderShipment', {
      number: spot(-index),
      status,
      dueAt: day(3 - index),
      shippedAt: status === 'shipped' ? day(1 - index, '16:30:00') : null,
      sellerIds: customer.connectorIds,
      customerId: customer.id,
      contactId: contact.id,
      addressId: address.id,
      warehouseId: warehouseNamed(company, '成品仓').id,
      createdAt: day(-index, '09:05:00'),
    });
    for (const variant of chance.some(variants, chance.between(1, 3))) {
      const count = chance.between(1, 3);
      const rolls = status === 'picking' ? [] : freeRolls(company, variant.id).slice(0, count);
      add(company, 'SpotOrderShipmentItem', {
        spotOrderShipmentId: shipment.id,
        productVariantId: variant.id,
        quantity: count * (variant.quantityUnit === 'kg' ? 22 : 64),
        quantityUnit: variant.quantityUnit,
        expectedBatchCount: count,
        moreOrLess: 5,
        moreOrLessMark: 'all',
        price: Math.round((variant.skuCost / 0.65) * 10) / 10,
        currencyUnit: 'rmb',
        allocatedWithoutDemandIds: rolls.map(({ id }) => id),
      });
      const stockStatus = status === 'shipped' ? 'shipped' : 'allocate_finished';
      for (const roll of rolls) {
        company.records.put({
          ...roll,
          stockStatus,
          ...(status === 'shipped' && { shippedAt: shipment.shippedAt }),
        });
      }
    }
  }
}
