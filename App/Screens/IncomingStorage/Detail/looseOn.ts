import { floatNumberToFixed } from '@/Utilities/numbers';

type Entry = { quantity: number; batchCount: number };

/** What of a line came into stock by its figures, without its rolls. */
export const looseOn = ({
  warehouseStockHistories: entries,
}: {
  warehouseStockHistories: readonly Entry[];
}) => ({
  quantity: floatNumberToFixed(entries.reduce((sum, { quantity }) => sum + quantity, 0)),
  batchCount: entries.reduce((sum, { batchCount }) => sum + batchCount, 0),
});
