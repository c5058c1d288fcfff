import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';

/** All of them. A form starts with the first one, and tells its managers. */
export const fetchWarehouses = query({
  property: 'warehouses',
  document: graphql(`query warehouses { warehouses { id name managers { id name } } }`),
  fetchPolicy: 'network-only',
});

/** With all their places, as a tree for pickers: zones, shelves, positions. */
export const fetchDetailedWarehouses = query({
  property: 'warehouses',
  document: graphql(`
    query detailedWarehouses {
      warehouses {
        id name value: id label: name
        children: zones {
          id value: id label: name
          children: shelves { id value: id label: name children: positions { id value: id label: name } }
        }
      }
    }
  `),
  fetchPolicy: 'cache-and-network',
});

/** The position of a code that was scanned, typed or chosen. */
export const fetchStockPosition = query({
  property: 'stockPosition',
  document: graphql(`query stockPosition($id: ID!) { stockPosition(id: $id) { id stockFullName } }`),
  variables: ({ props }) => ({ id: props.code }),
  fetchPolicy: 'cache-and-network',
});

export const fetchStockPositions = query({
  property: 'stockPositions',
  document: graphql(`
    query stockPositions($page: Int, $perPage: Int, $nameCont: String) {
      stockPositions(page: $page, perPage: $perPage, nameCont: $nameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
  fetchPolicy: 'network-only',
  pages: 'stockPositions',
  start: 'onDemand',
});

/** The stock report of one category of goods, with the totals over all that its filters find. */
export const fetchWarehouseRawClothReport = query({
  property: 'warehouseRawClothReport',
  document: graphql(`
    query warehouseRawClothReport(
      $page: Int, $perPage: Int, $variantCategory: ProductVariantCategory, $pyNameCont: String, $warehouseId: ID,
      $factoryId: ID, $orderId: ID
    ) {
      productVariants: warehouseRawClothReport(
        page: $page, perPage: $perPage, variantCategory: $variantCategory, pyNameCont: $pyNameCont,
        warehouseId: $warehouseId, factoryId: $factoryId, orderId: $orderId
      ) {
        nodes {
          ...baseProductVariant
          rawCloth { id }
          quantityUnitLabel { ...label }
          countInStock
          batchCloths2 { totalUnifieldQuantitySummary { format } }
          quantitiesInWarehouseStock batchCountInWarehouseStock quantitiesInFactory rawClothsStocksBatchCount
          incompletedUsagesQuantity incompletedUsagesBatchCount
          warehouseStocks {
            id rawNum quantity batchCount
            quantityUnitLabel { ...label }
            images { ...attachmentSimple }
            productVariant { id name }
          }
        }
        pageInfo { ...pageInfo }
        count totalBatchCount totalLength totalWeight totalPiece
        batchClothsCount batchClothsLength batchClothsWeight batchClothsPiece
        warehouseStockBatchCount warehouseStockLength warehouseStockWeight warehouseStockPiece
        factoryBatchCount factoryLength factoryWeight factoryPiece
        incompletedUsagesBatchCount incompletedUsagesLength incompletedUsagesWeight incompletedUsagesPiece
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, variantCategory: 'finished' as const }),
  fetchPolicy: 'cache-and-network',
  pages: 'productVariants',
});

// Stock checks

export const checkBatchCloth = mutation({
  property: 'checkBatchCloth',
  document: graphql(`
    mutation checkBatchCloth($input: CheckBatchClothInput!) {
      checkBatchCloth(input: $input) { success }
    }
  `),
});

export const batchCheckBatchCloths = mutation({
  property: 'batchCheckBatchCloths',
  document: graphql(`
    mutation batchCheckBatchCloths($input: BatchCheckBatchClothsInput!) {
      batchCheckBatchCloths(input: $input) { success }
    }
  `),
});

/** Books a roll where it was found. */
export const transferBatchCloth = mutation({
  property: 'transferBatchCloth',
  document: graphql(`
    mutation transferBatchCloth($input: TransferBatchClothInput!) {
      transferBatchCloth(input: $input) { success }
    }
  `),
});

export const completeStockCheck = mutation({
  property: 'completeStockCheck',
  document: graphql(`
    mutation completeStockCheck($input: IdInput!) {
      completeStockCheck(input: $input) { success }
    }
  `),
});
