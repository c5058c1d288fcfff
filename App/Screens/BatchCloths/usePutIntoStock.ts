import type { PutBatchClothIntoStockInput } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { putBatchClothIntoStock } from './changeQueries';
import { fetchRollsLeft } from './queries';

/**
 * Puts rolls into one position. Where the answer gets lost it looks whether they lie there: nobody has to choose the place or
 * to scan them again.
 */
export function usePutIntoStock() {
  const { putBatchClothIntoStock: put, rollsLeft } = useData([putBatchClothIntoStock, fetchRollsLeft], {});
  return (input: PutBatchClothIntoStockInput, rolls: readonly { id: string; code: string }[]) =>
    put({
      variables: { input },
      async find() {
        const ids = rolls.map(({ id }) => id);
        const stockPositionId = input.stocks[0]?.stockPositionCode;
        const { batchClothsMeta } = await rollsLeft.ask({
          ids,
          stockPositionId,
          // One that waits to be stored may have its place already.
          stockStatuses: ['in_stock', 'allocate_finished'],
        });
        const isDone = batchClothsMeta.ids.length === rolls.length;
        return isDone ? { putBatchClothIntoStock: { batchCloths: [...rolls] } } : undefined;
      },
    });
}
