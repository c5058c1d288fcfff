import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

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
  fetchPolicy: 'network-only',
  start: 'onDemand',
});

const totalsOfChosen = graphql(`
  query totalsOfChosenRolls(
    $ids: [ID!], $packageIds: [ID!], $packed: Boolean, $stockStatus: BatchClothStockStatus, $exceptShipmentOrderId: ID
  ) {
    batchClothsMeta(
      ids: $ids, packageIds: $packageIds, packed: $packed, stockStatus: $stockStatus,
      exceptShipmentOrderId: $exceptShipmentOrderId
    ) { counts ids }
    batchCloths(
      ids: $ids, packageIds: $packageIds, packed: $packed, stockStatus: $stockStatus,
      exceptShipmentOrderId: $exceptShipmentOrderId
    ) { totalBalanceQuantitySummary { format } }
  }
`);

/** Free rolls that would fill what the shipment of the route still lacks. */
function proposedFor(route: Source['route']) {
  const exceptShipmentOrderId: string | undefined = route.params?.data?.shipmentId;
  return exceptShipmentOrderId
    ? { exceptShipmentOrderId, stockStatus: 'in_stock' as const, packed: false }
    : undefined;
}

export const fetchBatchClothsForShipmentPicking = query({
  property: 'batchCloths',
  document: graphql(`
    query proposedRolls(
      $page: Int, $perPage: Int, $exceptShipmentOrderId: ID!, $stockStatus: BatchClothStockStatus, $packed: Boolean
    ) {
      batchCloths(
        page: $page, perPage: $perPage, exceptShipmentOrderId: $exceptShipmentOrderId, stockStatus: $stockStatus,
        packed: $packed
      ) {
        nodes { ...baseBatchCloth }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ route }) => {
    const proposed = proposedFor(route);
    return proposed && { ...proposed, page: 1, perPage: 40 };
  },
  fetchPolicy: 'network-only',
  pages: 'batchCloths',
});

/**
 * Totals of the rolls, or of the packages, that are chosen for a whole shipment; at first of all that are proposed. An
 * empty choice would ask for them all again.
 */
export const fetchBatchClothMetaForShipmentPicking = query({
  property: 'batchClothsMeta',
  document: totalsOfChosen,
  variables: ({ route }) => proposedFor(route),
  fetchPolicy: 'network-only',
});

/** The same for one line, whose picker keeps its choice in the route. Nothing chosen would mean all rolls. */
export const fetchBatchClothMetaForPickedBatchClothDetail = query({
  property: 'batchClothsMeta',
  document: totalsOfChosen,
  variables: ({ route }) => {
    const { ids = [], packageIds = [] }: { ids?: string[]; packageIds?: string[] } =
      route.params?.metaValue ?? {};
    if (ids.length > 0) return { ids };
    return packageIds.length > 0 ? { packageIds, packed: true } : undefined;
  },
  fetchPolicy: 'network-only',
});

const packages = graphql(`
  query packages(
    $page: Int, $perPage: Int, $orderBy: OrderBy, $number: Int, $warehouseId: ID, $packedAtStart: Date,
    $packedAtEnd: Date, $shipmentId: ID, $requiredSkuIds: [ID!], $skuParams: PackageSkuInput
  ) {
    packages(
      page: $page, perPage: $perPage, orderBy: $orderBy, number: $number, warehouseId: $warehouseId,
      packedAtStart: $packedAtStart, packedAtEnd: $packedAtEnd, shipmentId: $shipmentId,
      requiredSkuIds: $requiredSkuIds, skuParams: $skuParams
    ) {
      nodes { id number batchCount quantities { format } packedProductVariants { id name title variantCode } }
      allIds
      pageInfo { ...pageInfo }
    }
  }
`);

/** Packages that hold the variant of a line, narrowed like the rolls beside them by the filter in the route. */
export const fetchPackages = query({
  property: 'packages',
  document: packages,
  variables: ({ route }) => {
    const filter: Record<string, any> = route.params?.defaultFilterValue ?? {};
    const { number, warehouseId, packedAtStart, packedAtEnd, shipmentId, productVariantId, skuParams } =
      filter;
    const requiredSkuIds: string[] | undefined =
      filter.requiredSkuIds?.filter(Boolean) ?? (productVariantId ? [productVariantId] : undefined);
    const chosen = { number, warehouseId, packedAtStart, packedAtEnd, shipmentId, requiredSkuIds, skuParams };
    return { page: 1, perPage: 20, orderBy: filter.orderBy ?? newestFirst, ...chosen };
  },
  fetchPolicy: 'network-only',
  pages: 'packages',
});

/** Packages that could go onto the shipment of the route as they are. */
export const fetchPackagesForShipmentPicking = query({
  property: 'packages',
  document: packages,
  variables: ({ route }) => {
    const shipmentId: string | undefined = route.params?.data?.shipmentId;
    return shipmentId ? { shipmentId, page: 1, perPage: 20, orderBy: newestFirst } : undefined;
  },
  fetchPolicy: 'network-only',
  pages: 'packages',
  start: 'onDemand',
});
