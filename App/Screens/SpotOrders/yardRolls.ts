import type { BatchClothFragment, SpotOrderShipmentItemFragment } from '@/Data/generated/graphql';
import { toDate } from '@/Utilities/dates';

/** A roll on a line; `held`: it was reserved for the customer before it was picked. */
export type YardRoll = BatchClothFragment & { held: boolean };

export type YardLine = SpotOrderShipmentItemFragment;

/** Picked for the shipment, and still here. */
export const isPicked = ({ stockStatus }: Pick<BatchClothFragment, 'stockStatus'>) =>
  stockStatus === 'allocate_finished';

/** Rolls that still have to be picked. What has left with the shipment was picked, too. */
export const isWaiting = ({ stockStatus }: YardRoll) =>
  stockStatus === 'in_stock' || stockStatus === 'pending';

const pickedAt = ({ allocatedAt }: YardRoll) => toDate(allocatedAt)?.getTime() ?? 0;

/** The rolls of a line: picked ones first, the newest of them on top. */
export const yardRolls = (line: YardLine): YardRoll[] =>
  [
    ...line.holdBatchClothsFromDemandOrder.map((roll) => ({ ...roll, held: true })),
    ...line.allocatedWithoutDemand.map((roll) => ({ ...roll, held: false })),
  ].toSorted(
    (one, other) => Number(isWaiting(one)) - Number(isWaiting(other)) || pickedAt(other) - pickedAt(one),
  );

/** Four rolls of a line, side by side. */
export type YardRow = { id: string; line: YardLine; rolls: readonly YardRoll[]; isFirst: boolean };

export function yardRows(line: YardLine): YardRow[] {
  const rolls = yardRolls(line);
  return Array.from({ length: Math.ceil(rolls.length / 4) }, (_, row) => ({
    id: `${line.id} ${row}`,
    line,
    rolls: rolls.slice(row * 4, row * 4 + 4),
    isFirst: row === 0,
  }));
}
