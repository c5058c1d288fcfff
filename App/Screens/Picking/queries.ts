import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { newestFirst } from '@/Data/variables';
import { paramsOf } from '@/Store/navigation';

/** Picks rolls for a whole shipment: each goes onto the line that it suits. */
export const batchGetBatchClothOutOfStock = mutation('batchGetBatchClothOutOfStock');

export const pickPackage = mutation('pickPackage');

export const unpickPackage = mutation('unpickPackage');

/** Cuts as much off each roll as is wanted, and picks that. */
export const batchDivideAndPickingBatchCloth = mutation('batchDivideAndPickingBatchCloth');

/** Where a scanned roll is: on which line, or of which variant. */
export const fetchMovedRoll = query({
  property: 'movedRoll',
  document: graphql(`query movedRoll($code: ID!) { batchCloth(code: $code) { ...movedBatchCloth } }`),
  start: 'onDemand',
});

export const fetchPickedPackages = query({
  property: 'pickedPackages',
  document: graphql(`query pickedPackages($id: ID!) { shipment(id: $id) { id packages { id } } }`),
  start: 'onDemand',
});

/** A line with a page of its rolls and the figures of its shipment, in one answer: they can't contradict each other. */
export const fetchPickedForShipmentItem = query({
  property: 'picked',
  document: graphql(`
    query pickedForShipmentItem($id: ID!, $page: Int, $orderBy: BatchClothOrder) {
      line: shipmentItem(id: $id) {
        id quantity batchCount expectedBatchCount allocatedQuantity allocatedQuantityWithUnit
        allocatedSecondaryQuantityWithUnit totalLabelQuantitiesWithUnit
        quantityUnitLabel { ...label }
        images { ...attachmentSimple }
        productVariant { id name variantCode availableImages { ...attachmentSimple } rawCloth { id name } }
        shipment {
          id batchCategory shippedCount totalLabelQuantitiesWithUnit
          warehouse { id defaultPosition { id } firstPosition { id } }
          packages { id number batchCount quantities { format } }
        }
      }
      batchCloths(shipmentItemId: $id, page: $page, perPage: 30, orderBy: $orderBy) {
        nodes { ...pickedBatchCloth }
        pageInfo { ...pageInfo }
      }
    }
  `),
  start: 'onDemand',
});

/** The same for a line of a transfer, under the names that shipments use. */
export const fetchPickedForTransferShipmentItem = query({
  property: 'picked',
  document: graphql(`
    query pickedForTransferShipmentItem($id: ID!, $page: Int, $orderBy: BatchClothOrder) {
      line: transferShipmentItem(id: $id) {
        id quantity batchCount expectedBatchCount totalLabelQuantitiesWithUnit
        balanceQuantity allocatedQuantity: batchQuantity
        quantityUnitLabel { ...label }
        images { ...attachmentSimple }
        productVariant { id name variantCode availableImages { ...attachmentSimple } rawCloth { id name } }
        shipment {
          id shippedCount totalLabelQuantitiesWithUnit
          warehouse: fromWarehouse { id defaultPosition { id } firstPosition { id } }
        }
      }
      batchCloths(transferShipmentItemId: $id, page: $page, perPage: 30, orderBy: $orderBy) {
        nodes { ...pickedBatchCloth }
        pageInfo { ...pageInfo }
      }
    }
  `),
  start: 'onDemand',
});

/** The rolls on a line that goes to a factory. It is read with its document: only that can be asked for by itself. */
export const fetchRawClothsShipmentItemBatchCloths = query({
  property: 'picked',
  document: graphql(`
    query pickedForRawClothsShipmentItem($id: ID!, $documentId: ID!, $page: Int, $orderBy: BatchClothOrder) {
      document: rawClothsShipment(id: $documentId) {
        id
        items {
          id quantity batchQuantity
          batchCloths { id }
          quantityUnitLabel { ...label }
          shipment { id warehouse { id defaultPosition { id } firstPosition { id } } }
        }
      }
      batchCloths(rawClothsShipmentItemId: $id, page: $page, perPage: 30, orderBy: $orderBy) @guess {
        nodes { ...pickedBatchCloth }
        pageInfo { ...pageInfo }
      }
    }
  `),
  start: 'onDemand',
});

/** The rolls on a line of a preorder, where they are only held. */
export const fetchPreorderItemBatchCloths = query({
  property: 'picked',
  document: graphql(`
    query heldForPreorderItem($id: ID!, $documentId: ID!, $page: Int, $orderBy: BatchClothOrder) {
      document: preorder(id: $documentId) {
        id
        items {
          id quantity quantityUnit
          quantityUnitLabel { ...label }
          batchCloths { ...labelledBatchCloth }
          productVariant {
            id name title variantCode availableImages { ...attachmentSimple } product { ...soldProduct }
          }
          orderItem { id images { ...attachmentSimple } }
        }
      }
      batchCloths(preorderItemId: $id, page: $page, perPage: 30, orderBy: $orderBy) {
        nodes { ...pickedBatchCloth }
        pageInfo { ...pageInfo }
      }
    }
  `),
  start: 'onDemand',
});

/** A roll, if it is held for that line. */
export const fetchHeldRoll = query({
  property: 'heldRoll',
  document: graphql(`
    query heldRoll($code: ID!, $preorderItemId: ID!) {
      batchCloths(codes: [$code], preorderItemId: $preorderItemId) {
        nodes { id code unifieldLabelValue unifieldLabelUnitLabel { ...label } }
      }
    }
  `),
  start: 'onDemand',
});

/** The lines of a refund with the rolls that have come back. */
export const fetchRefundedLines = query({
  property: 'refundedLines',
  document: graphql(`
    query refundedLines($id: ID!) { refund(id: $id) { id customer { id } items { ...refundItem } } }
  `),
  variables: ({ route }) => ({ id: route.params?.refundId as string }),
});

/** A roll that is to go back, with whom it was sold to. */
export const fetchRollToReturn = query({
  property: 'rollToReturn',
  document: graphql(`
    query rollToReturn($code: ID!) {
      batchCloth(code: $code) {
        id code stockStatus
        ...labelledBatchCloth
        productVariant { id variantCode rawCloth { id } }
        shipmentItem { id shipment { id customer { id } } }
      }
    }
  `),
  start: 'onDemand',
});

/** The rolls on a line that goes back to a supplier. */
export const fetchPurchaseRefundItemBatchCloths = query({
  property: 'picked',
  document: graphql(`
    query sentBackForPurchaseRefundItem($id: ID!, $documentId: ID!, $page: Int, $orderBy: BatchClothOrder) {
      document: purchaseRefund(id: $documentId) {
        id
        items { id quantity batchQuantity quantityUnitLabel { ...label } }
      }
      batchCloths(purchaseRefundItemId: $id, page: $page, perPage: 30, orderBy: $orderBy) {
        nodes { ...pickedBatchCloth }
        pageInfo { ...pageInfo }
      }
    }
  `),
  start: 'onDemand',
});

/** A roll, if it went back with that line. */
export const fetchRollSentBack = query({
  property: 'rollSentBack',
  document: graphql(`
    query rollSentBack($code: ID!, $purchaseRefundItemId: ID!) {
      batchCloths(codes: [$code], purchaseRefundItemId: $purchaseRefundItemId) { nodes { id } }
    }
  `),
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
});

/** The same for one line, whose picker keeps its choice in the route. Nothing chosen would mean all rolls. */
export const fetchBatchClothMetaForPickedBatchClothDetail = query({
  property: 'batchClothsMeta',
  document: totalsOfChosen,
  variables: ({ route }) => {
    const { ids = [], packageIds = [] }: { ids?: string[]; packageIds?: string[] } =
      paramsOf<string>(route).metaValue ?? {};
    if (ids.length > 0) return { ids };
    return packageIds.length > 0 ? { packageIds, packed: true } : undefined;
  },
});

const packages = graphql(`
  query packages {
    packages @narrowed {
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
  pages: 'packages',
  start: 'onDemand',
});
