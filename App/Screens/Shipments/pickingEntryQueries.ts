import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

// Looked up when somebody is about to choose rolls for a line.

/** What the line has already. */
export const fetchLineForPicking = query({
  property: 'lineForPicking',
  document: graphql(`
    query lineForPicking($id: ID!) { shipmentItem(id: $id) { id batchCloths { id children { id } } } }
  `),
  start: 'onDemand',
});

/** Whether rolls that were made for the order are free. */
export const fetchFreeRollsOfOrder = query({
  property: 'freeRollsOfOrder',
  document: graphql(`
    query freeRollsOfOrder(
      $orderId: ID, $productVariantId: ID, $warehouseId: ID, $allocating: Boolean, $holding: Boolean,
      $stockStatus: BatchClothStockStatus, $sample: Boolean, $pack: Boolean, $packed: Boolean
    ) {
      batchCloths(
        perPage: 1, orderId: $orderId, productVariantId: $productVariantId, warehouseId: $warehouseId,
        allocating: $allocating, holding: $holding, stockStatus: $stockStatus, sample: $sample, pack: $pack,
        packed: $packed
      ) { nodes { id } }
    }
  `),
  start: 'onDemand',
});

/** Whether there are packages with the variant of the line. */
export const fetchPackagesForLine = query({
  property: 'packagesForLine',
  document: graphql(`
    query packagesForLine($warehouseId: ID, $requiredSkuIds: [ID!], $shipmentId: ID) {
      packages(perPage: 1, warehouseId: $warehouseId, requiredSkuIds: $requiredSkuIds, shipmentId: $shipmentId) {
        nodes { id }
      }
    }
  `),
  start: 'onDemand',
});
