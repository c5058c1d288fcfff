import type { Company } from '../engine/company.ts';
import { add, date, day, dice, numbers, offsetOf } from './dice.ts';
import { factoriesFor } from './factories.ts';
import { type Line, ordersInProduction, rawLinesOf, rollSize } from './productions.ts';
import { warehouseNamed } from './warehouse.ts';

/** Raw cloth on its way to the factories that dye and print it, with what else these need for an order. */
export function seedFactoryShipments(company: Company) {
  const chance = dice(101);
  const factories = [...factoriesFor(company, 'dyeing'), ...factoriesFor(company, 'printing')];
  const keepers = company.all('Employee').filter(({ position }) => position === 'warehouse_keeper');
  const number = numbers('FC');

  const send = (offset: number, status: string, lines: Line[], more: object = {}) => {
    const sent = status === 'shipped' || status === 'delivered';
    const keeper = chance.one(keepers).id;
    const { variantCategory } = lines[0].variant;
    const shipment = add(company, 'RawClothsShipment', {
      number: number(offset),
      status,
      variantCategory,
      factoryId: chance.one(factories).id,
      warehouseId: warehouseNamed(company, variantCategory === 'finished' ? '成品仓' : '坯布仓').id,
      handledAt: sent ? day(offset, '16:00:00') : null,
      deliveredAt: status === 'delivered' ? day(Math.min(0, offset + 1), '11:00:00') : null,
      creatorId: keeper,
      createdAt: day(offset, '09:15:00'),
      ...more,
    });
    for (const { variant, batchCount } of lines) {
      const quantity = batchCount * rollSize(variant);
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
  };

  const [raw, intermediary, materials] = ['raw', 'intermediary', 'material'].map((category) =>
    company.all('ProductVariant').filter(({ variantCategory }) => variantCategory === category),
  );
  for (let index = 0; index < 44; index++) {
    const lines = chance
      .some(raw, chance.between(1, 2))
      .map((variant) => ({ variant, batchCount: chance.between(5, 30) }));
    send(
      -Math.floor(index * 1.5),
      ['picking', 'ready_to_ship', 'shipped', 'delivered'][Math.min(3, index >> 3)],
      lines,
    );
  }

  for (const [index, { order, progress }] of ordersInProduction(company).entries()) {
    const [plan] = company.records.leadingTo('Production', 'orderId', order.id);
    const offset = Math.min(0, offsetOf(order.createdAt) + 5);
    const status = progress < 0.4 ? chance.one(['picking', 'ready_to_ship', 'shipped']) : 'delivered';
    const own = { orderId: order.id, factoryId: plan.factoryId };
    send(offset, status, rawLinesOf(company, order), own);
    const few = [
      index % 4 === 0 && intermediary,
      index % 5 === 0 && materials,
      // What has to be dyed over.
      index % 6 === 0 && company.list(order, 'items.productVariant'),
    ];
    for (const variants of few) {
      if (variants)
        send(offset, status, [{ variant: chance.one(variants), batchCount: chance.between(1, 4) }], own);
    }
  }
}
