/*
 * Seeds 26 transfers from 成品仓 to 样品仓, each dated two days before the previous one. The index
 * settles the status, and the status settles what happens to the rolls a line claims: left alone,
 * picked, shipped, or moved to the target's first position. Free rolls are looked up again for
 * every line, because earlier lines change them. Employees, warehouses, variants and rolls must be
 * there beforehand.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { freeRolls } from './batchCloths.ts';
import { add, day, dice, numbers } from './dice.ts';
import { positionsIn, warehouseNamed } from './warehouse.ts';

const statusOf = (index: number) =>
  index < 2
    ? 'pending'
    : index < 6
      ? 'picking'
      : index < 10
        ? 'shipped'
        : index === 14
          ? 'rejected'
          : 'delivered';

/** Goods that the other warehouse ran out of. */
export function seedTransfers(company: Company) {
  const chance = dice(113);
  const number = numbers('DC');
  const keepers = company.all('Employee').filter(({ position }) => position === 'warehouse_keeper');
  const [from, to] = ['成品仓', '样品仓'].map((name) => warehouseNamed(company, name).id);
  const positions = positionsIn(company, '成品仓');
  const [arrival] = positionsIn(company, '样品仓');
  const lying = ({ id }: Row) =>
    freeRolls(company, id).filter((roll) => !roll.packageId && positions.includes(roll.stockPositionId));
  // Chosen once, before any transfer claims rolls, so a variant may have none left when a later
  // line draws it.
  const variants = company
    .all('ProductVariant')
    .filter((variant) => !variant.sample && variant.variantCategory === 'finished' && lying(variant).length);

  for (let index = 0; index < 26; index++) {
    const status = statusOf(index);
    const transfer = add(company, 'TransferShipment', {
      number: number(-index * 2),
      status,
      fromWarehouseId: from,
      toWarehouseId: to,
      noticerIds: [chance.one(keepers).id],
      creatorId: chance.one(keepers).id,
      dueAt: day(3 - index * 2).slice(0, 10),
      note: index % 3 ? null : '样品间已经没有了，先调过去',
      createdAt: day(-index * 2, '15:35:00'),
    });
    for (const [place, variant] of chance.some(variants, chance.between(1, 3)).entries()) {
      const rolls = lying(variant).filter(({ createdAt }) => createdAt < transfer.createdAt);
      const expected = chance.between(1, 3);
      // Can be shorter than expected, or empty when no roll predates the transfer; the line's
      // quantity then falls back to 60.
      const wanted = rolls.slice(0, expected);
      const line = add(company, 'TransferShipmentItem', {
        shipmentId: transfer.id,
        productVariantId: variant.id,
        quantity: wanted.reduce((sum, roll) => sum + roll.unifieldLabelValue, 0) || 60,
        quantityUnit: variant.quantityUnit,
        expectedBatchCount: expected,
      });
      // A transfer in picking has its first line picked while the others still wait.
      const isWaiting = status === 'pending' || status === 'rejected' || (status === 'picking' && place > 0);
      // False unless delivered, and spreading false adds nothing. Spread last below, it overrides
      // the picked state and frees the roll in its new position.
      const arrived = status === 'delivered' && {
        stockPositionId: arrival,
        transferShipmentItemId: null,
        allocStatus: 'pickable',
        allocatedAt: null,
      };
      // Delivered rolls lose their link to the line, so the line itself keeps their ids.
      if (arrived) company.records.put({ ...line, arrivedIds: wanted.map(({ id }) => id) });
      for (const roll of isWaiting ? [] : wanted) {
        company.records.put({
          ...roll,
          transferShipmentItemId: line.id,
          allocStatus: 'picked',
          allocatedAt: transfer.createdAt,
          ...(status === 'shipped' && { stockStatus: 'shipped', shippedAt: transfer.createdAt }),
          ...arrived,
        });
      }
    }
  }
}
