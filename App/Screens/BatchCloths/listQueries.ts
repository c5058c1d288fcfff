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
  };
}

export const rolls = graphql(`
  query batchCloths(
    $page: Int, $perPage: Int, $orderBy: BatchClothOrder, $ids: [ID!], $codeCont: String,
    $variantCategory: ProductVariantCategory, $sample: Boolean, $inStore: Boolean,
    $stockStatus: BatchClothStockStatus, $stockPositionId: ID, $warehouseId: ID, $excludeParent: Boolean,
    $pack: Boolean, $packed: Boolean, $packageIds: [ID!], $manual: Boolean, $packageNumber: Int,
    $stockStatuses: [BatchClothStockStatus!], $shippedAtStart: Date, $shippedAtEnd: Date,
    $allocating: Boolean, $allocatingToTransferShipment: Boolean, $allocatingToPreorder: Boolean,
    $holding: Boolean, $shipmentItemId: ID, $transferShipmentItemId: ID, $receptionItemId: ID, $receptionId: ID, $refundItemId: ID,
    $qualityControlTaskId: ID,
    $factoryId: ID, $supplierId: ID, $labelValue: Decimal, $labelValueCont: String,
    $labelValueStart: Decimal, $labelValueEnd: Decimal, $dyeVatValueCont: String, $vatNum: String,
    $hasVatNum: Boolean, $width: Decimal, $gramWeight: Decimal, $orderId: ID, $orderNumber: String,
    $rawClothOrderId: ID, $customerId: ID, $sellerId: ID, $productVariantId: ID, $productId: ID,
    $productName: String, $productNameCont: String, $productAliasNameCont: String,
    $productSpecificationCont: String, $colorCode: String, $colorCodeCont: String, $factoryPatternId: ID,
    $rawClothId: ID, $inspected: Boolean, $qcStatus: BatchClothQcStatus, $qcLevelId: ID, $defecting: Boolean,
    $defectTypeId: ID, $machineCodes: [String!], $employeeId: ID, $startDate: Date, $endDate: Date,
    $startTime: DateTime, $endTime: DateTime,
    $withTotals: Boolean = false
  ) {
    batchCloths(
      page: $page, perPage: $perPage, orderBy: $orderBy, ids: $ids, codeCont: $codeCont,
      variantCategory: $variantCategory, sample: $sample, inStore: $inStore, stockStatus: $stockStatus,
      stockPositionId: $stockPositionId, warehouseId: $warehouseId, excludeParent: $excludeParent,
      pack: $pack, packed: $packed, packageIds: $packageIds, manual: $manual, packageNumber: $packageNumber,
      stockStatuses: $stockStatuses, shippedAtStart: $shippedAtStart, shippedAtEnd: $shippedAtEnd,
      allocating: $allocating, allocatingToTransferShipment: $allocatingToTransferShipment,
      allocatingToPreorder: $allocatingToPreorder, holding: $holding, shipmentItemId: $shipmentItemId, transferShipmentItemId: $transferShipmentItemId,
      receptionItemId: $receptionItemId, receptionId: $receptionId, refundItemId: $refundItemId,
      qualityControlTaskId: $qualityControlTaskId, factoryId: $factoryId, supplierId: $supplierId,
      labelValue: $labelValue, labelValueCont: $labelValueCont, labelValueStart: $labelValueStart,
      labelValueEnd: $labelValueEnd, dyeVatValueCont: $dyeVatValueCont, vatNum: $vatNum,
      hasVatNum: $hasVatNum, width: $width, gramWeight: $gramWeight, orderId: $orderId,
      orderNumber: $orderNumber, rawClothOrderId: $rawClothOrderId, customerId: $customerId,
      sellerId: $sellerId, productVariantId: $productVariantId, productId: $productId,
      productName: $productName, productNameCont: $productNameCont,
      productAliasNameCont: $productAliasNameCont, productSpecificationCont: $productSpecificationCont,
      colorCode: $colorCode, colorCodeCont: $colorCodeCont, factoryPatternId: $factoryPatternId,
      rawClothId: $rawClothId, inspected: $inspected, qcStatus: $qcStatus, qcLevelId: $qcLevelId,
      defecting: $defecting, defectTypeId: $defectTypeId, machineCodes: $machineCodes,
      employeeId: $employeeId, startDate: $startDate, endDate: $endDate, startTime: $startTime,
      endTime: $endTime
    ) {
      nodes {
        ...baseBatchCloth
        dyeVat { vatNum }
        packageNumber secondaryLabelValue secondaryLabelUnitLabel { ...label }
        creator { id }
      }
      pageInfo { ...pageInfo }
      totalUnifieldQuantitySummary @include(if: $withTotals) { ...quantitySummary }
    }
    batchClothsMeta(
      ids: $ids, codeCont: $codeCont, variantCategory: $variantCategory, sample: $sample, inStore: $inStore,
      stockStatus: $stockStatus, stockPositionId: $stockPositionId, warehouseId: $warehouseId,
      excludeParent: $excludeParent, pack: $pack, packed: $packed, packageIds: $packageIds, manual: $manual,
      packageNumber: $packageNumber, stockStatuses: $stockStatuses, shippedAtStart: $shippedAtStart,
      shippedAtEnd: $shippedAtEnd, allocating: $allocating,
      allocatingToTransferShipment: $allocatingToTransferShipment,
      allocatingToPreorder: $allocatingToPreorder, holding: $holding,
      shipmentItemId: $shipmentItemId, transferShipmentItemId: $transferShipmentItemId,
      receptionItemId: $receptionItemId, receptionId: $receptionId, refundItemId: $refundItemId,
      qualityControlTaskId: $qualityControlTaskId, factoryId: $factoryId, supplierId: $supplierId,
      labelValue: $labelValue, labelValueCont: $labelValueCont, labelValueStart: $labelValueStart,
      labelValueEnd: $labelValueEnd, dyeVatValueCont: $dyeVatValueCont, vatNum: $vatNum,
      hasVatNum: $hasVatNum, width: $width, gramWeight: $gramWeight, orderId: $orderId,
      orderNumber: $orderNumber, rawClothOrderId: $rawClothOrderId, customerId: $customerId,
      sellerId: $sellerId, productVariantId: $productVariantId, productId: $productId,
      productName: $productName, productNameCont: $productNameCont,
      productAliasNameCont: $productAliasNameCont, productSpecificationCont: $productSpecificationCont,
      colorCode: $colorCode, colorCodeCont: $colorCodeCont, factoryPatternId: $factoryPatternId,
      rawClothId: $rawClothId, inspected: $inspected, qcStatus: $qcStatus, qcLevelId: $qcLevelId,
      defecting: $defecting, defectTypeId: $defectTypeId, machineCodes: $machineCodes,
      employeeId: $employeeId, startDate: $startDate, endDate: $endDate, startTime: $startTime,
      endTime: $endTime
    ) @include(if: $withTotals) {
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
    query groupedBatchCloths(
      $page: Int, $perPage: Int, $orderBy: GroupedBatchClothOrder, $codeCont: String,
      $variantCategory: ProductVariantCategory, $sample: Boolean, $inStore: Boolean,
      $stockStatus: BatchClothStockStatus, $stockPositionId: ID, $factoryId: ID, $orderId: ID, $customerId: ID,
      $sellerId: ID, $productVariantId: ID, $productId: ID, $productNameCont: String, $colorCodeCont: String,
      $factoryPatternId: ID, $qcStatus: BatchClothQcStatus, $qcLevelId: ID, $employeeId: ID, $startDate: Date,
      $endDate: Date
    ) {
      groupedBatchCloths(
        page: $page, perPage: $perPage, orderBy: $orderBy, codeCont: $codeCont,
        variantCategory: $variantCategory, sample: $sample, inStore: $inStore, stockStatus: $stockStatus,
        stockPositionId: $stockPositionId, factoryId: $factoryId, orderId: $orderId, customerId: $customerId,
        sellerId: $sellerId, productVariantId: $productVariantId, productId: $productId,
        productNameCont: $productNameCont, colorCodeCont: $colorCodeCont, factoryPatternId: $factoryPatternId,
        qcStatus: $qcStatus, qcLevelId: $qcLevelId, employeeId: $employeeId, startDate: $startDate,
        endDate: $endDate
      ) {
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
