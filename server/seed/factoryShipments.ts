/*
 * Sends cloth from the warehouses to dyeing and printing factories, first for the orders in
 * production and then in 44 rounds that belong to no order. `send` creates one shipment and walks
 * it through its steps until it reaches the wanted status. `labelled` and `lying` look up what can
 * be sent, and they are asked again for each round, so the order of the loops decides who gets
 * first choice of the cloth. Orders, plans, stock and rolls must therefore exist before this runs.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { by, date, day, dice, offsetOf } from './dice.ts';
import { factoriesFor } from './factories.ts';
import { type Line, ordersInProduction, rawLinesOf, rollSize } from './productions.ts';
import { warehouseNamed } from './warehouse.ts';

/**
 * The order counts: `send` compares positions in this list to know where to stop, and the loops
 * below pick a status by its index.
 */
const statuses = ['picking', 'ready_to_ship', 'shipped', 'delivered'] as const;

/** Raw cloth on its way to the factories that dye and print it, with what else these need for an order. */
export function seedFactoryShipments(company: Company) {
  const chance = dice(101);
  // A factory found for both kinds of work would stand here twice and be drawn twice as often.
  const factories = [...factoriesFor(company, 'dyeing'), ...factoriesFor(company, 'printing')];
  const keepers = company.all('Employee').filter(({ position }) => position === 'warehouse_keeper');

  /** Only finished cloth is labelled roll by roll. Gives those that lay there on that day. */
  const labelled = ({ id, variantCategory }: Row, offset: number) =>
    company.records
      .leadingTo('BatchCloth', 'productVariantId', id)
      .filter(({ stockStatus, allocStatus }) => stockStatus === 'in_stock' && allocStatus === 'pickable')
      .filter(({ createdAt }) => createdAt < day(offset, '09:15:00'))
      .slice(0, variantCategory === 'finished' ? 3 : 0);

  // Needs at least one line, because the variant of the first decides the warehouse for the whole
  // shipment. `about` is spread last when creating, so a `factoryId` in it replaces the one drawn
  // at random.
  const send = (offset: number, status: (typeof statuses)[number], lines: Line[], about: object = {}) => {
    const [keeper, { variantCategory }] = [chance.one(keepers), lines[0]!.variant];
    // The cap at 0 keeps later steps out of the days to come: with offset -3 a step one day later
    // falls on -2, with offset 0 it stays on today.
    const at = (later: number, time: string) => by(company, keeper, day(Math.min(0, offset + later), time));
    at(0, '09:15:00')('createRawClothsShipment', {
      factoryId: chance.one(factories).id,
      warehouseId: warehouseNamed(company, variantCategory === 'finished' ? '成品仓' : '坯布仓').id,
      items: lines.map(({ variant, batchCount }) => ({
        productVariantId: variant.id,
        quantity: batchCount * rollSize(variant),
        batchCount,
        rawNum: `P${date(offset - 20)
          .replaceAll('-', '')
          .slice(2)}`,
      })),
      ...about,
    });
    // The new shipment is found as the last of its type, so nothing else may create one between
    // the call above and this line.
    const { id } = company.all('RawClothsShipment').at(-1)!;
    const items = company.records.leadingTo('RawClothsShipmentItem', 'shipmentId', id);
    const stage = statuses.indexOf(status);
    // A shipment in picking ends here, before any stock is booked out.
    if (stage < 1) return;
    for (const { id: shipmentItemId, quantity, batchCount, productVariantId } of items) {
      const stockInfo = [{ quantity, batchCount }];
      const line = { shipmentItemType: 'RawClothsShipmentItem', shipmentItemId };
      const rolls = labelled(company.need('ProductVariant', productVariantId), offset);
      // Labelled rolls leave one by one under their own codes. Cloth without such rolls goes on to
      // the booking by quantity below.
      if (rolls.length) {
        const shipmentItems = rolls.map(({ code }) => ({ ...line, batchClothCode: code }));
        at(0, '10:20:00')('getBatchClothOutOfStock', { shipmentItems });
        continue;
      }
      at(0, '10:20:00')('updateShipmentItemStock', { ...line, stockInfo });
    }
    // Comes after the loop, when the stock of each item has been dealt with.
    at(0, '11:00:00')('updateRawClothsShipmentStatus', { id, action: 'allocate_finish' });
    if (stage < 2) return;
    at(0, '16:00:00')('updateRawClothsShipmentStatus', { id, action: 'ship' });
    if (stage < 3) return;
    for (const { id: lineId, quantity, batchCount, rawNum } of items) {
      // About one line in ten arrives short. With 300 sent and a draw of 4, 296 are received,
      // while the number of rolls stays the same.
      const receivedQuantity = chance.chance(0.1) ? quantity - chance.between(1, 9) : quantity;
      const received = { id: lineId, receivedQuantity, receivedBatchCount: batchCount, rawNum };
      at(1, '10:40:00')('markRawClothsShipmentItemAsDelivered', received);
    }
    // The items are marked at 10:40 and the shipment as a whole at 11:00, after them.
    at(1, '11:00:00')('markRawClothsShipmentAsDelivered', { id });
  };

  /** Rolls of a cloth that lie loose in the warehouse, up to that number. */
  const lying = (variant: Row, most: number): Line[] => {
    // A stock row counts for no more rolls than its quantity can fill: 5 rolls with a quantity of
    // 230 and a roll size of 60 give min(5, 3) = 3.
    const rolls = company.records
      .leadingTo('WarehouseStock', 'productVariantId', variant.id)
      .map(({ quantity, batchCount }) => Math.min(batchCount, Math.floor(quantity / rollSize(variant))));
    // Takes the fullest single row, not the sum of the rows. The 0 covers a cloth without stock,
    // where `Math.max` would otherwise give -Infinity, and then no line comes back.
    const batchCount = Math.min(most, Math.max(0, ...rolls));
    return batchCount ? [{ variant, batchCount }] : [];
  };
  const [raw, intermediary, materials] = ['raw', 'intermediary', 'material'].map((category) =>
    company.all('ProductVariant').filter(({ variantCategory }) => variantCategory === category),
  );

  for (const [index, { order, progress }] of ordersInProduction(company).entries()) {
    const [plan] = company.records.leadingTo('Production', 'orderId', order.id);
    // Cloth leaves eleven days after the order, but no later than today: an order from day -30
    // ships on -19, one from day -5 on 0.
    const offset = Math.min(0, offsetOf(order.createdAt) + 11);
    const about = { orderId: order.id, factoryId: plan?.factoryId };
    // Nothing has arrived yet that could be picked.
    if (progress < 0.4) {
      if (index % 2 === 0) send(offset, 'picking', rawLinesOf(company, order), about);
      continue;
    }
    // Each wanted line is cut down to what lies there, and a cloth with nothing in stock drops
    // out.
    const sent = rawLinesOf(company, order).flatMap(({ variant, batchCount }) => lying(variant, batchCount));
    if (index % 2 === 0 && sent.length) send(offset, 'delivered', sent, about);
    // The position of the order decides what else it gets. Order 6 passes all three tests, order 3
    // gets materials, and order 1 gets nothing; a failed test leaves `false`, which the loop below
    // reads as an empty list.
    const few = [
      index % 2 === 0 && intermediary!,
      index % 3 === 0 && materials!,
      // What has to be dyed over.
      index % 2 === 0 && company.list(order, 'items.productVariant'),
    ];
    for (const variants of few) {
      const lines = (variants || []).flatMap((variant) => {
        // Uses the same count as `send` does, so that the line names as many rolls as will be
        // picked by code.
        const batchCount = labelled(variant, offset).length;
        return batchCount ? [{ variant, batchCount }] : lying(variant, 3);
      });
      // The first line that has stock is enough. Order 6 gives 6 % 4 = 2, so its extra cloth is
      // already shipped.
      if (lines.length) send(offset, statuses[index % 4]!, lines.slice(0, 1), about);
    }
  }
  for (let index = 0; index < 44; index++) {
    const lines = chance.some(raw!, 6).flatMap((variant) => lying(variant, chance.between(5, 20)));
    // Older shipments are further along: rounds 0 to 7 are in picking, 8 to 15 ready, 16 to 23
    // shipped and the rest delivered. Round 43 lies 64 days back. Without `about` the factory is
    // drawn at random.
    if (lines.length) send(-Math.floor(index * 1.5), statuses[Math.min(3, index >> 3)]!, lines.slice(0, 2));
  }
}
