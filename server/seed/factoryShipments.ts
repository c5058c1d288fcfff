import type { Company } from '../engine/company.ts';
import { add, date, day, dice, numbers } from './dice.ts';
import { factoriesFor } from './factories.ts';
import { warehouseNamed } from './warehouse.ts';

/** Raw cloth on its way to the factories that dye and print it. */
export function seedFactoryShipments(company: Company) {
  const chance = dice(101);
  const factories = [...factoriesFor(company, 'dyeing'), ...factoriesFor(company, 'printing')];
  const variants = company.all('ProductVariant').filter(({ variantCategory }) => variantCategory === 'raw');
  const keepers = company.all('Employee').filter(({ position }) => position === 'warehouse_keeper');
  const number = numbers('FC');
  for (let index = 0; index < 44; index++) {
    const offset = -Math.floor(index * 1.5);
    const status = ['picking', 'ready_to_ship', 'shipped', 'delivered'][Math.min(3, index >> 3)];
    const sent = status === 'shipped' || status === 'delivered';
    const keeper = chance.one(keepers).id;
    const shipment = add(company, 'RawClothsShipment', {
      number: number(offset),
      status,
      variantCategory: 'raw',
      factoryId: chance.one(factories).id,
      warehouseId: warehouseNamed(company, '坯布仓').id,
      handledAt: sent ? day(offset, '16:00:00') : null,
      deliveredAt: status === 'delivered' ? day(Math.min(0, offset + 1), '11:00:00') : null,
      creatorId: keeper,
      createdAt: day(offset, '09:15:00'),
    });
    for (const variant of chance.some(variants, chance.between(1, 2))) {
      const batchCount = chance.between(5, 30);
      const quantity = batchCount * (variant.quantityUnit === 'meter' ? 100 : 25);
      add(company, 'RawClothsShipmentItem', {
        shipmentId: shipment.id,
        productVariantId: variant.id,
        status,
        quantity,
        quantityUnit: variant.quantityUnit,
        batchCount,
        currencyUnit: 'rmb',
        rawNum: `P${date(offset - 20)
          .replaceAll('-', '')
          .slice(2)}`,
        ...(sent && { batchQuantity: quantity, shippedCount: batchCount }),
        ...(status === 'delivered' && {
          receivedQuantity: quantity,
          receivedBatchCount: batchCount,
          receiverId: keeper,
        }),
      });
    }
  }
}
