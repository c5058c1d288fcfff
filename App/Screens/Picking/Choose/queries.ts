/*
 * Holds what the pickers ask the server beyond the general list of rolls. One query pages through
 * rolls that a length can be cut from, and another finds a single roll by its code. The other two
 * serve picking itself: one counts how many of the given rolls have arrived on a line or shipment,
 * the other tells what of a choice can still be had. All but the paged list are sent on demand.
 */
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

// Shared by the list and the lookup by code, so a roll that was found has the same fields as one
// that was listed and can join the same choice.
graphql(`
  fragment recommendedCloth on BatchCloth {
    id code sample stockFullName dividedToCount
    unifieldLabelValue unifieldLabelUnitLabel { ...label }
    productVariant { id name variantCode variantTypeLabel { ...label } }
    defects { id name }
  }
`);

/** Unpacked rolls from which a length could be cut. */
export const fetchRecommendedCloths = query({
  document: graphql(`
    query recommendedCloths(
      $page: Int, $perPage: Int, $orderBy: BatchClothOrder, $productVariantId: ID, $warehouseId: ID, $sample: Boolean,
      $allocating: Boolean, $holding: Boolean, $stockStatus: BatchClothStockStatus, $inStore: Boolean, $packed: Boolean
    ) {
      batchCloths(
        page: $page, perPage: $perPage, orderBy: $orderBy, productVariantId: $productVariantId,
        warehouseId: $warehouseId, sample: $sample, allocating: $allocating, holding: $holding,
        stockStatus: $stockStatus, inStore: $inStore, packed: $packed
      ) {
        nodes { ...recommendedCloth }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The order of the keys matters. What the opener passes may replace `inStore` or the page size,
  // but `packed: false` comes after it, so packed rolls stay out even if the opener asks for them.
  variables: ({ route }) => ({
    page: 1,
    perPage: 30,
    orderBy: newestFirst,
    inStore: true,
    ...route.params?.defaultFilterValue,
    packed: false,
  }),
  pages: 'batchCloths',
});

/**
 * Carries the code and none of the list's conditions, so the roll it finds may be of another
 * variant or already in a package.
 */
export const findRecommendedCloth = query({
  property: 'foundCloth',
  document: graphql(
    `query findRecommendedCloth($code: ID!) { batchCloth(code: $code) { ...recommendedCloth } }`,
  ),
  start: 'onDemand',
});

/** How many of these rolls are on a line, or on any line of a shipment. */
export const fetchPickedCount = query({
  property: 'pickedCount',
  document: graphql(`
    query pickedCount($ids: [ID!]!, $shipmentId: ID, $shipmentItemId: ID) {
      batchClothsMeta(ids: $ids, shipmentId: $shipmentId, shipmentItemId: $shipmentItemId) { counts }
    }
  `),
  start: 'onDemand',
});

/** What of a choice is still free: where it was refused, a colleague has been quicker. */
export const fetchStillFree = query({
  property: 'stillFree',
  document: graphql(`
    query stillFree($ids: [ID!], $shipmentId: ID, $ofPackages: Boolean!) {
      batchClothsMeta(ids: $ids, stockStatus: in_stock, allocating: false, holding: false) @skip(if: $ofPackages) { ids }
      packages(shipmentId: $shipmentId, perPage: 1) @include(if: $ofPackages) { allIds }
    }
  `),
  start: 'onDemand',
});
