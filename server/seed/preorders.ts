/*
 * Plays through 26 preorders, one for each day going back from today, by calling the same named
 * operations a seller would use. Each is created first, then given rolls line by line, and the
 * older ones are finished. Customers, variants, orders and rolls in stock have to be there
 * already.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { freeRolls } from './batchCloths.ts';
import { by, day, dice } from './dice.ts';
import { warehouseNamed } from './warehouse.ts';

/** Rolls that are kept for customers who haven't ordered yet, and some for lines of orders. */
export function seedPreorders(company: Company) {
  const chance = dice(107);
  const warehouseId = warehouseNamed(company, '成品仓').id;
  const customers = company.all('Customer');
  const kinds = Map.groupBy(
    company.all('ProductVariant').filter(({ sample }) => !sample),
    ({ variantCategory }): string => variantCategory,
  );
  const ordered = company.all('Order').filter(({ completedAt, shippedAt }) => !completedAt && !shippedAt);
  for (let index = 0; index < 26; index++) {
    // Every fourth preorder serves an open, unshipped order counted from the end: index 3 takes
    // the third last, index 7 the seventh last. If the list is too short, it becomes one for a
    // drawn customer instead.
    const order = index % 4 === 3 ? ordered.at(-index) : undefined;
    const customer = order ? company.need('Customer', order.customerId) : chance.one(customers);
    const seller = company.need('Employee', customer.connectorIds[0]);
    const at = (time: string) => by(company, seller, day(-index, time));
    // Mostly finished goods, and each other kind now and then.
    const variantCategory = [
      'finished',
      'finished',
      'raw',
      'finished',
      'finished',
      'intermediary',
      'material',
    ][order ? 0 : index % 7]!;
    const ofOrder = (line: Row) => ({ orderItemId: line.id });
    const wanted = (variant: Row) => ({
      productVariantId: variant.id,
      quantity: variant.quantityUnit === 'kg' ? 44 : 128,
      batchCount: 2,
    });
    // A line for an order passes just the order item's id, while a free one states its variant and
    // two rolls' worth, 44 kg or 128 in another unit. A kind without variants gives no items and
    // is skipped.
    const items = order
      ? company.list(order, 'items').slice(0, 2).map(ofOrder)
      : chance.some(kinds.get(variantCategory) ?? [], chance.between(1, 2)).map(wanted);
    if (!items.length) continue;
    const { preorder } = at('10:30:00')('createPreorder', {
      customerId: customer.id,
      warehouseId,
      orderId: order?.id,
      variantCategory,
      items: items.map((item) => ({ ...item, holdInterval: chance.one([7, 15, 30]) })),
    });
    const isDone = index > 7;
    for (const { id: preorderItemId, productVariantId } of company.list(preorder, 'items')) {
      // Preorders more than a week old get up to two rolls per line and are finished. Newer ones
      // stay open, with one roll at most on odd days and none on even ones.
      const rolls = freeRolls(company, productVariantId).slice(0, isDone ? 2 : index % 2);
      const batchClothsInfo = rolls.map(({ code }) => ({ batchClothCode: code }));
      at('11:20:00')('allocBatchClothToPreorder', { preorderItemId, batchClothsInfo });
    }
    if (isDone) at('11:40:00')('finishPreorder', { id: preorder.id });
  }
}
