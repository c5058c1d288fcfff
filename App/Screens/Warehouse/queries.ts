import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

/** All warehouses. A form starts with the first one, and tells its managers. */
export const fetchWarehouses = query({
  document: graphql(`query warehouses { warehouses { id name managers { id name } } }`),
  fetchPolicy: 'cache-a-while',
});

/** The warehouses with all their places, as a tree for pickers: zones, shelves, positions. */
export const fetchDetailedWarehouses = query({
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
  fetchPolicy: 'cache-a-while',
});

/** The warehouses with their zones, to look through. */
export const fetchWarehousesList = query({
  document: graphql(`query warehousesList { warehouses { id name zones { id name shelves { id } } } }`),
  fetchPolicy: 'cache-and-network',
});

export const fetchStockZone = query({
  document: graphql(`
    query stockZone($id: ID!) {
      stockZone(id: $id) {
        id name
        shelves { id name positions { id name batchCloths(page: 1, perPage: 1) { pageInfo { totalCount } } } }
      }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.data?.id }),
  fetchPolicy: 'cache-and-network',
});

/** The position of a code that was scanned, typed or chosen, with what lies there. */
export const fetchStockPosition = query({
  document: graphql(`
    query stockPosition($id: ID!) {
      stockPosition(id: $id) {
        id name stockFullName
        batchCloths(page: 1, perPage: 1) {
          totalBalanceLength totalBalancePiece totalBalanceWeight
          pageInfo { ...pageInfo }
        }
      }
    }
  `),
  variables: ({ props }) => ({ id: props.code }),
  fetchPolicy: 'cache-and-network',
});

export const fetchStockPositions = query({
  document: graphql(`
    query stockPositions($page: Int, $perPage: Int, $nameCont: String) {
      stockPositions(page: $page, perPage: $perPage, nameCont: $nameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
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
            warehouse { id name }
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
  // Nothing is remembered: a variant tells only what of it lies where the filters look, and other screens would show that.
  pages: 'productVariants',
});
