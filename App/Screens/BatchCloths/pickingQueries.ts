import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';
import { newestFirst } from '@/Data/variables';
import { rolls } from './listQueries';

// Rolls for the screens that pick them.

type Line = { id: string };

/** What was picked for a line of a shipment, or of a transfer. */
function pickedFor(line: Line | undefined, { isTransfer, page = 1 }: Record<string, any>) {
  if (!line) return undefined;
  const scope = isTransfer ? { transferShipmentItemId: line.id } : { shipmentItemId: line.id };
  return { ...scope, page: page as number, perPage: 30, orderBy: newestFirst };
}

const picked = (lineOf: (params: Record<string, any>) => Line | undefined) =>
  query({
    property: 'batchCloths',
    document: rolls,
    variables: ({ route: { params = {} } }: Source) => pickedFor(lineOf(params), params),
    fetchPolicy: 'cache-and-network',
    pages: 'batchCloths',
  });

export const fetchShipmentItemBatchCloths = picked(({ product }) => product);

/** Where each line has its tab. */
export const fetchShipmentItemBatchClothsForTab = picked(
  ({ tabs, selectIndex = 0, product }) => tabs?.[selectIndex] ?? product,
);

export const fetchRawClothsShipmentItemBatchCloths = query({
  property: 'batchCloths',
  document: rolls,
  variables: ({ route }) => {
    const rawClothsShipmentItemId: string | undefined = route.params?.product?.id;
    return rawClothsShipmentItemId
      ? { rawClothsShipmentItemId, page: 1, perPage: 30, orderBy: newestFirst }
      : undefined;
  },
  fetchPolicy: 'cache-and-network',
  pages: 'batchCloths',
});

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
  query totalsOfChosenRolls($ids: [ID!], $packageIds: [ID!], $packed: Boolean) {
    batchClothsMeta(ids: $ids, packageIds: $packageIds, packed: $packed) { counts ids }
    batchCloths(ids: $ids, packageIds: $packageIds, packed: $packed) { totalBalanceQuantitySummary { format } }
  }
`);

/** Totals of the rolls, or of the packages, that are chosen for a whole shipment. */
export const fetchBatchClothMetaForShipmentPicking = query({
  property: 'batchClothsMeta',
  document: totalsOfChosen,
  fetchPolicy: 'network-only',
  start: 'onDemand',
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

/** The packages picked for the shipment of the route. */
export const fetchShipmentItemPackagesForTab = query({
  property: 'shipmentItemPackages',
  document: graphql(`
    query fetchShipmentItemPackages($id: ID!) {
      shipment(id: $id) { id packages { id number batchCount quantities { format } } }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.data?.id as string | undefined }),
  fetchPolicy: 'network-only',
});
