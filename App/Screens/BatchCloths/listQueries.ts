import type { BatchClothOrder, BatchClothsQueryVariables } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';
import { newestFirst, orderIdOf, showsOrder } from '@/Data/variables';

// Rolls in lists, filtered as the user likes within what the list was opened for.

/** What a list of rolls was opened for: one line of a shipment or of a refund, or a place, a variant, an order. */
function scopeOf(route: Source['route'], inStore: boolean | null): Partial<BatchClothsQueryVariables> {
  const { name, params = {} } = route;
  const { data = {}, product, refund, transferShipmentItem, receptionItemId, defaultFilterValue } = params;
  if (product) return { receptionItemId, shipmentItemId: product.id };
  if (refund) return { receptionItemId, refundItemId: refund.id };
  if (transferShipmentItem) {
    return { receptionItemId, transferShipmentItemId: transferShipmentItem.id };
  }
  const ofPicking = name === 'PickedBatchClothDetailForShipmentItem';
  const orderId = ofPicking ? params.orderInfo?.orderId : orderIdOf(route);
  const { orderNumber, qualityControlTaskId, stockPositionId, productVariantId, warehouseId, pack } = data;
  return {
    receptionItemId,
    orderId,
    ...(!orderId && { orderNumber }),
    // While rolls are picked, the variant of the line says the category, and the order may be left behind.
    ...((orderId || orderNumber) && !ofPicking && { variantCategory: 'finished' }),
    qualityControlTaskId,
    stockPositionId,
    productVariantId,
    warehouseId,
    pack,
    inStore,
    // Here a parent roll would count what lies in it a second time.
    ...((showsOrder(name) || name === 'ReceptionItemDetail') && { excludeParent: true }),
    ...defaultFilterValue,
    // It tells for which shipment rolls are chosen: they aren't in it yet.
    ...(ofPicking && { shipmentId: undefined }),
  };
}

export const rolls = graphql(`
  query batchCloths($withTotals: Boolean = false) {
    batchCloths @narrowed {
      nodes {
        ...baseBatchCloth
        dyeVat { vatNum }
        packageNumber secondaryLabelValue secondaryLabelUnitLabel { ...label }
        creator { id }
      }
      pageInfo { ...pageInfo }
      totalUnifieldQuantitySummary @include(if: $withTotals) { ...quantitySummary }
    }
    batchClothsMeta @narrowed @include(if: $withTotals) {
      counts
      totalCosts { value currencyUnitLabel { ...label } }
      productVariant { id name variantCode }
    }
  }
`);

export const fetchBatchCloths = query({
  property: 'batchCloths',
  document: rolls,
  variables: ({ route }) => {
    const { batchClothsOrderBy = newestFirst, inStore = true } = route.params ?? {};
    return {
      page: 1,
      perPage: 30,
      orderBy: batchClothsOrderBy as BatchClothOrder,
      ...scopeOf(route, inStore),
    };
  },
  fetchPolicy: 'cache-and-network',
  pages: 'batchCloths',
});

/** The rolls of a list, with totals over all that are found. */
export const fetchBatchClothsInList = query({
  property: 'batchCloths',
  document: rolls,
  variables: ({ route }) => ({
    ...scopeOf(route, true),
    page: 1,
    perPage: 20,
    orderBy: newestFirst,
    withTotals: true,
  }),
  pages: 'batchCloths',
});

/** Rolls in stock, by variant and dye vat. */
export const fetchGroupedBatchCloths = query({
  document: graphql(`
    query groupedBatchCloths {
      groupedBatchCloths @narrowed {
        nodes {
          productVariant { id name title variantCode availableImages { ...attachmentSimple } }
          dyeVatCount inStoreQuantities
          items { vatNum batchCount inStoreQuantities }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    inStore: true,
    stockPositionId: (route.params?.data?.stockPositionId ?? null) as string | null,
    ...route.params?.defaultFilterValue,
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'groupedBatchCloths',
});

export const defectTypes = query({
  document: graphql(`query defectTypes { defectTypes { id name } }`),
  fetchPolicy: 'cache-first',
  start: 'onDemand',
});

/** The kinds of defects found in the period of the route, the most frequent first. */
export const topDefects = query({
  document: graphql(`
    query topDefects($startDate: Date, $endDate: Date) {
      topDefects(startDate: $startDate, endDate: $endDate) {
        defectType { id selfAndAncestors { id name } }
        defectCount
      }
    }
  `),
  variables: ({ route }) => {
    const period: { startDate?: string; endDate?: string } = route.params?.defaultFilterValue ?? {};
    return { startDate: period.startDate, endDate: period.endDate };
  },
});
