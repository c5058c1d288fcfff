import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';

// Stocks at factories, and what is booked on them.

/** One stock with all that came, was used and corrected, and how often goods went to and fro. */
export const rawClothsStock = query({
  property: 'rawClothsStock',
  document: graphql(`
    query rawClothsStockWithRecords($id: ID!) {
      rawClothsStock(id: $id) {
        ...factoryStock
        yieldRate
        images { ...attachmentSimple }
        productVariant {
          rawCloth { id name }
          product { id width gramWeight widthUnitLabel { ...label } gramWeightUnitLabel { ...label } }
        }
        rawClothsShipmentItems {
          id batchQuantity receivedQuantity factoryNumber
          quantityUnitLabel { ...label }
          shipment { id createdAt warehouse { id name } rawClothsReception { id shipperName shipperTypeLabel { ...label } } creator { id name } }
        }
        rawClothsUsages { ...rawClothsUsage }
        rawClothsChanges {
          id quantity batchCount note changedAt
          reasonLabel { ...label }
          creator { id name }
        }
        toTransfers { pageInfo { totalCount } }
        fromTransfers { pageInfo { totalCount } }
      }
      rawClothsUsagesMeta(stockId: $id) { totalCount totalQuantity }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.data?.id }),
});

/** How much lies there by now. */
export const fetchStockNow = query({
  property: 'stockNow',
  document: graphql(`
    query stockNow($id: ID!) {
      rawClothsStock(id: $id) {
        id rawNum quantity defectiveQuantity
        quantityUnitLabel { ...label }
        productVariant { id name variantCode product { ...soldProduct } }
      }
    }
  `),
  start: 'onDemand',
});

/** How much of a variant lies in warehouses without rolls. */
export const fetchLooseStocksNow = query({
  property: 'looseStocksNow',
  document: graphql(`
    query looseStocksNow($id: ID!) {
      productVariant(id: $id) {
        id
        warehouseStocks {
          id rawNum quantity
          quantityUnitLabel { ...label }
          productVariant { id name variantCode }
        }
      }
    }
  `),
  start: 'onDemand',
});

const ofRoute = ({ route }: Source) => ({ id: route.params?.data?.id, page: 1 });

/** What came into the stock of the route from other factories. */
export const fetchTransfersIn = query({
  property: 'transfersIn',
  document: graphql(`
    query stockTransfersIn($id: ID!, $page: Int) {
      rawClothsStock(id: $id) {
        id
        toTransfers(page: $page) {
          nodes { ...stockTransfer fromStock { id factory { id name } } }
          pageInfo { ...pageInfo }
        }
      }
    }

    fragment stockTransfer on RawClothsTransfer {
      id quantity batchCount reason createdAt
      creator { id name }
    }
  `),
  variables: ofRoute,
  fetchPolicy: 'cache-and-network',
  pages: 'rawClothsStock.toTransfers',
});

/** What went from there to others. */
export const fetchTransfersOut = query({
  property: 'transfersOut',
  document: graphql(`
    query stockTransfersOut($id: ID!, $page: Int) {
      rawClothsStock(id: $id) {
        id
        fromTransfers(page: $page) {
          nodes { ...stockTransfer toStock { id factory { id name } } }
          pageInfo { ...pageInfo }
        }
      }
    }
  `),
  variables: ofRoute,
  fetchPolicy: 'cache-and-network',
  pages: 'rawClothsStock.fromTransfers',
});

/** Stocks to take goods from: those of one factory, and first what a plan is made of. */
export const rawClothsStocks = query({
  document: graphql(`
    query rawClothsStocks {
      rawClothsStocks @narrowed {
        nodes { ...factoryStock }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ route: { params = {} }, props }) => {
    const { fixed, factoryId, enableSetting, initialData = {} } = props;
    // Where the stock is known already, nobody chooses one.
    if (fixed) return undefined;
    const { production, factory, variantCategory = 'raw' as const } = { ...initialData, ...params };
    return {
      page: 1,
      perPage: 10,
      enableSetting: !!enableSetting,
      orderByProductionId: production?.id,
      factoryId: factoryId ?? factory?.id ?? null,
      variantCategory: props.variantCategory ?? variantCategory,
      orderByProductName: params.orderByProductName,
    };
  },
  pages: 'rawClothsStocks',
});

export const createRawClothsStock = mutation('createRawClothsStock');

export const createRawClothsChange = mutation('createRawClothsChange');

/** Closes a stock. */
export const completeRawClothsStock = mutation('completeRawClothsStock');

export const restoreRawClothsStock = mutation('restoreRawClothsStock');

/** What production plans take of stocks. */
export const batchCreateRawClothsUsages = mutation('batchCreateRawClothsUsages');

/** Moves goods from one factory's stock to another factory. */
export const createRawClothsTransfer = mutation('createRawClothsTransfer');

/** Sends what a plan has made to another factory. */
export const createRawClothsTransferFromProduction = mutation('createRawClothsTransferFromProduction');
