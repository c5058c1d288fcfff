import type { Company } from '../engine/company.ts';
import { freeRolls } from './batchCloths.ts';
import { add, day, dice, numbers } from './dice.ts';
import { warehouseNamed } from './warehouse.ts';

/** Goods sold from the yard, and those that move from one warehouse to another. */
export function seedSpotOrders(company: Company) {
  const chance = dice(109);
  const customers = company.all('Customer');
  const keepers = company.all('Employee').filter(({ position }) => position === 'warehouse_keeper');
  const variants = company
    .all('ProductVariant')
    .filter(
      ({ productId, sample, variantCategory }) => productId && !sample && variantCategory === 'finished',
    );
  const [finished, samples] = ['成品仓', '样品仓'].map((name) => warehouseNamed(company, name).id);
  const spot = numbers('XH');
  const moved = numbers('DC');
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
      warehouseId: finished,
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

  for (let index = 0; index < 24; index++) {
    const status = ['picking', 'shipped', 'delivered'][Math.min(2, index >> 2)];
    const shipment = add(company, 'TransferShipment', {
      number: moved(-index * 2),
      status,
      fromWarehouseId: finished,
      toWarehouseId: samples,
      creatorId: chance.one(keepers).id,
      createdAt: day(-index * 2, '15:35:00'),
    });
    const variant = chance.one(variants);
    const item = add(company, 'TransferShipmentItem', {
      shipmentId: shipment.id,
      productVariantId: variant.id,
      quantity: variant.quantityUnit === 'kg' ? 22 : 64,
      quantityUnit: variant.quantityUnit,
      expectedBatchCount: 1,
    });
    const [roll] = status === 'picking' ? [] : freeRolls(company, variant.id);
    if (roll)
      company.records.put({
        ...roll,
        transferShipmentItemId: item.id,
        allocStatus: status === 'shipped' ? 'picked' : 'pickable',
      });
  }
}
