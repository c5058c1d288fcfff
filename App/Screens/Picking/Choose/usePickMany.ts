/*
 * Sends the rolls chosen for a line or a whole shipment in a single request through `surely`,
 * together with a check that tells whether they have arrived. The check counts the rolls at their
 * destination, so a lost answer can be settled without picking twice. Packages go through the move
 * that the shipment lines already have.
 */
import { surely } from '@/Data/surely';
import { useData } from '@/Data/withData';
import { getBatchClothOutOfStock } from '../../BatchCloths/changeQueries';
import { shipmentLines } from '../pickingKinds';
import { batchGetBatchClothOutOfStock } from '../queries';
import { fetchPickedCount } from './queries';

/** Picks all that is chosen in one request, and each of it once, also when the answer gets lost. */
export function usePickMany() {
  const data = useData([getBatchClothOutOfStock, batchGetBatchClothOutOfStock, fetchPickedCount], {});
  const { packages } = shipmentLines.useMoves();
  // All or nothing: with 3 ids and 2 of them on the line, this is false. The ids must be distinct,
  // or the count could never match.
  const arePicked = async (ids: string[], place: { shipmentId?: string; shipmentItemId?: string }) =>
    (await data.pickedCount.ask({ ids, ...place })).batchClothsMeta.counts === ids.length;

  return {
    packages: packages!.pick,
    // Where the check finds all rolls on the line, it stands in for the lost answer with an empty
    // `batchCloths`, so callers can't rely on reading the picked rolls from the result.
    rollsForLine(rolls: readonly { id: string; code: string }[], shipmentItemId: string) {
      const shipmentItems = rolls.map(({ code }) => ({
        batchClothCode: code,
        shipmentItemId,
        shipmentItemType: 'ShipmentItem' as const,
      }));
      const ids = rolls.map(({ id }) => id);
      return surely(data.getBatchClothOutOfStock, { input: { shipmentItems } }, async () =>
        (await arePicked(ids, { shipmentItemId }))
          ? { getBatchClothOutOfStock: { batchCloths: [] } }
          : undefined,
      );
    },
    rollsForShipment(batchClothIds: string[], shipmentId: string) {
      const input = { shipmentType: 'Shipment', shipmentId, batchClothIds };
      return surely(data.batchGetBatchClothOutOfStock, { input }, () =>
        arePicked(batchClothIds, { shipmentId }),
      );
    },
  };
}
