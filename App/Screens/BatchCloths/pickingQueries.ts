import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

// Rolls for the screens that pick them.

/** Whether there are free rolls that would do for a line. */
export const fetchRecommandedShipmentItemBatchCloths = query({
  property: 'recommandedBatchCloths',
  document: graphql(`
    query recommandedBatchCloths(
      $productVariantId: ID!, $allocating: Boolean = false, $holding: Boolean = false, $stockStatus: BatchClothStockStatus,
      $labelValue: Decimal, $warehouseId: ID, $sample: Boolean, $inStore: Boolean, $allocatingToTransferShipment: Boolean
    ) {
      batchCloths(
        perPage: 1, productVariantId: $productVariantId, allocating: $allocating, holding: $holding,
        stockStatus: $stockStatus, labelValue: $labelValue, warehouseId: $warehouseId, sample: $sample, inStore: $inStore,
        allocatingToTransferShipment: $allocatingToTransferShipment
      ) { nodes { id } }
    }
  `),
  start: 'onDemand',
});
