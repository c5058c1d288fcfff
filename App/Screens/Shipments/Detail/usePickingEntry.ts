/*
 * Leads from a shipment line to the screen where its rolls are chosen. The function that the hook
 * returns asks the server in turn: what free rolls and packages the warehouse has, what is already
 * picked for the line, and whether one of the possible orders has free rolls. Each answer shapes
 * the next question or the params of the chooser, and finding neither rolls nor packages ends it
 * early with a toast.
 */
import type { ShipmentFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { useLookup } from '@/Forms/records/useLookup';
import { navigate } from '@/Store/navigation';
import { Toast } from '@/Utilities/Toast';
import { fetchRecommandedShipmentItemBatchCloths } from '../../BatchCloths/pickingQueries';
import { fetchFreeRollsOfOrder, fetchLineForPicking, fetchPackagesForLine } from '../pickingEntryQueries';
import type { ShipmentLine } from './useShipmentLines';

/** What may be picked for a line. For samples any roll will do. */
export const freeRolls = (line: ShipmentLine, isSample: boolean) =>
  ({
    productVariantId: line.productVariant.id,
    allocating: false,
    holding: false,
    stockStatus: 'in_stock',
    sample: isSample ? null : false,
  }) as const;

/** Offers what lies in the shipment's warehouse for a line: rolls and packages, those of its order first. */
export function usePickingEntry(
  shipment: ShipmentFragment | undefined | null,
  shownNow: () => string | undefined,
) {
  const look = useData(
    [
      fetchRecommandedShipmentItemBatchCloths,
      fetchPackagesForLine,
      fetchFreeRollsOfOrder,
      fetchLineForPicking,
    ],
    {},
  );

  const lookUp = useLookup(shownNow);

  return (line: ShipmentLine) =>
    lookUp(async () => {
      if (!shipment) return;
      const { warehouse, possibleOrders } = shipment;
      const productVariantId = line.productVariant.id;
      const isSample = shipment.batchCategory === 'samples';
      const free = { warehouseId: warehouse?.id, ...freeRolls(line, isSample) };
      const inWarehouse = { warehouseId: warehouse?.id, shipmentId: shipment.id };
      const { batchCloths } = await look.recommandedBatchCloths.ask(free);
      const { packages } = await look.packagesForLine.ask({
        ...inWarehouse,
        requiredSkuIds: [productVariantId],
      });
      // Goods that lie only in packages are enough to go on. This test uses the wider filter,
      // without pack and packed, so the chooser may list fewer rolls than were found here.
      if (!batchCloths.nodes.length && !packages.nodes.length) {
        Toast.fail(`${warehouse?.name ?? '当前仓库'}无该产品规格布匹`);
        return;
      }
      const picked = (await look.lineForPicking.ask({ id: line.id })).shipmentItem?.batchCloths ?? [];
      // The first picked roll decides for the rest: with 2 children pack is true, with none it is
      // false. Before anything is picked it is null, as neither kind has been settled on.
      const pack = picked[0] ? picked[0].children.length > 0 : null;
      const filter = { ...free, pack, packed: false };
      // Takes the first possible order that has an id. Its rolls are counted with the chooser's
      // own filter, and if none match, the chooser gets null instead of the order.
      const orderInfo = possibleOrders.find(({ orderId }) => orderId);
      const ofOrder =
        orderInfo && (await look.freeRollsOfOrder.ask({ ...filter, orderId: orderInfo.orderId }));
      // Handed back instead of run here, which leaves the navigation to lookUp once all answers
      // are in.
      return () =>
        navigate('PickedBatchClothDetailForShipmentItem', {
          defaultFilterValue: { ...filter, shipmentId: shipment.id, shipmentItemId: null },
          batchClothsOrderBy: isSample ? { field: 'Sample', direction: 'DESC' } : undefined,
          cloths: picked.map(({ id }) => id),
          shipmentItemId: line.id,
          orderInfo: ofOrder?.batchCloths.nodes.length ? orderInfo : null,
          parentType: 'ProductItem',
        });
    });
}
