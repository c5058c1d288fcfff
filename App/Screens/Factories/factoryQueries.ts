/*
 * Holds the requests for a factory's screens: the factory with its stocks, the tabs of what came,
 * was used and left, the open stocks to pick from, the closed ones, and the saving of a factory.
 * Queries for whole screens take the id from the route, while those for tabs and pickers take
 * `factoryId` from the properties of their component. The filters of `GoodsShown` go under the
 * same names into the factory's query and its tabs, so that counts and lists can agree. Stocks are
 * read through one fragment wherever they are listed.
 */
import { customProperties } from '@/Data/customProperties';
import type { FactoryQuery, ProductVariantCategory } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

// A factory, with its people and the goods that lie there.

/** Goods of one number at a factory, as its lists and pickers show them. */
export const factoryStockFragment = graphql(`
  fragment factoryStock on RawClothsStock {
    id rawNum quantity defectiveQuantity batchCount factoryNumbers
    quantityUnitLabel { ...label }
    factory { id name }
    productVariant { ...baseProductVariant variantCategory product { ...soldProduct } }
  }
`);

/**
 * The closed stocks come only as a number here, enough to title the way to them; their rows are
 * fetched by a query of their own.
 */
export const factoryFragment = graphql(`
  fragment factory on Factory {
    id name number phone fax email businessScope billingInterval note depositAmount createdAt
    factoryTypes { name }
    connectors { id name }
    contacts { ...contact }
    properties { propertyId name value }
    creator { id name }
    creationAuditing { id canApprove }
    completedRawClothsStocksCount
  }
`);

/** Which of the goods at a factory are shown. */
export type GoodsShown = {
  /**
   * The names of these fields are those of the query variables, because `shownGoods` spreads them
   * in unchanged. A field renamed only here would no longer reach the filter.
   */
  variantCategory: ProductVariantCategory;
  /** Those of one stock. */
  stockId?: string | null;
  /** With this in their number or name. */
  rawNumOrProductVariantRawClothNameCont?: string | null;
};

/** The factory of the route: its stocks, and how much more is recorded there. */
export const fetchFactoryById = query({
  property: 'factory',
  document: graphql(`
    query factory(
      $id: ID!, $variantCategory: ProductVariantCategory, $stockId: ID, $rawNumOrProductVariantRawClothNameCont: String
    ) {
      factory(id: $id) {
        ...factory
        rawClothsStocks(
          variantCategory: $variantCategory, stockId: $stockId,
          rawNumOrProductVariantRawClothNameCont: $rawNumOrProductVariantRawClothNameCont
        ) { ...factoryStock }
        rawClothsShipmentItems(
          variantCategory: $variantCategory, stockId: $stockId,
          rawNumOrProductVariantRawClothNameCont: $rawNumOrProductVariantRawClothNameCont
        ) { id }
      }
      rawClothsUsagesMeta(
        factoryId: $id, variantCategory: $variantCategory, stockId: $stockId,
        rawNumOrProductVariantRawClothNameCont: $rawNumOrProductVariantRawClothNameCont
      ) { totalCount totalQuantity }
    }
  `),
  // Starts with finished goods and without search or chosen stock. The kind is always given, so
  // that the counts belong to the same goods as the list.
  variables: ({ route }) => ({ id: route.params?.id, variantCategory: 'finished' as const }),
});

/** What a tab of the factory shows, from its properties. */
const shownGoods = ({ props }: Source) => ({ id: props.factoryId, ...props.goods });

/** What was sent to the factory. */
export const fetchFactoryShipmentItems = query({
  property: 'received',
  document: graphql(`
    query factoryShipmentItems(
      $id: ID!, $variantCategory: ProductVariantCategory, $stockId: ID, $rawNumOrProductVariantRawClothNameCont: String
    ) {
      factory(id: $id) {
        id
        rawClothsShipmentItems(
          variantCategory: $variantCategory, stockId: $stockId,
          rawNumOrProductVariantRawClothNameCont: $rawNumOrProductVariantRawClothNameCont
        ) {
          id rawNum batchCount batchQuantity receivedBatchCount receivedQuantity factoryNumber
          quantityUnitLabel { ...label }
          productVariant { id name }
          shipment {
            id createdAt deliveredAt
            statusLabel { ...label }
            warehouse { id name }
            rawClothsReception { id shipperName shipperTypeLabel { ...label } }
          }
        }
      }
    }
  `),
  variables: shownGoods,
});

/** What production plans took of the goods at the factory. */
export const fetchFactoryUsages = query({
  property: 'used',
  document: graphql(`
    query factoryUsages(
      $id: ID!, $variantCategory: ProductVariantCategory, $stockId: ID, $rawNumOrProductVariantRawClothNameCont: String
    ) {
      factory(id: $id) {
        id
        rawClothsUsages(
          variantCategory: $variantCategory, stockId: $stockId,
          rawNumOrProductVariantRawClothNameCont: $rawNumOrProductVariantRawClothNameCont
        ) { ...rawClothsUsage }
      }
    }
  `),
  variables: shownGoods,
});

/** Goods that left the factory for a warehouse. */
export const fetchReceptionByFactoryId = query({
  document: graphql(`
    query factoryReceptions(
      $page: Int, $perPage: Int, $orderBy: ReceptionOrder, $factoryId: ID!, $variantCategory: ProductVariantCategory,
      $numberCont: String, $startDate: Date, $endDate: Date
    ) {
      receptions(
        page: $page, perPage: $perPage, orderBy: $orderBy, factoryId: $factoryId, variantCategory: $variantCategory,
        numberCont: $numberCont, startDate: $startDate, endDate: $endDate
      ) {
        nodes { ...receptionCard }
        pageInfo { ...pageInfo }
        totalReceivedLength totalReceivedWeight
      }
    }
  `),
  // Only the kind is taken over from the goods shown, as this query has no variable for a single
  // stock or for the search word. Number and dates are left unset, so at first they limit nothing.
  variables: ({ props }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    factoryId: props.factoryId,
    variantCategory: props.goods?.variantCategory as ProductVariantCategory | undefined,
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'receptions',
});

/** All open stocks of a factory, to choose one by its name. */
export const fetchAllFactoryStocks = query({
  property: 'allStocks',
  document: graphql(`
    query allFactoryStocks($id: ID!) {
      factory(id: $id) { id allRawClothsStocks { ...factoryStock productVariant { id variantCategory } } }
    }
  `),
  // Asks for no kind, so a stock can be chosen whichever kind is on show. It is sent only on
  // demand, which spares the factory's screen a full list that nobody may open.
  variables: ({ props }) => ({ id: props.factoryId }),
  start: 'onDemand',
});

/** The closed stocks of the factory of the route. */
export const fetchFactoryFinishedStocksById = query({
  document: graphql(`
    query factoryFinishedStocks($id: ID!) {
      factory(id: $id) {
        id name completedRawClothsStocksCount completedRawClothsStocksUsageQuantity
        rawClothsStocks(completed: true) {
          ...factoryStock
          rawClothsUsagesQuantity
          completer { id name }
        }
      }
    }
  `),
  // Unlike the factory's own query this sets no kind: closed stocks of all kinds come together,
  // picked out by `completed: true`.
  variables: ({ route }) => ({ id: route.params?.id }),
});

export const factoryProperties = customProperties('factoryProperties', 'Factory');

/**
 * Asks for both results, since either can be null. A caller has to check that `factory` is there
 * before handing it on, and not merely that `error` is missing.
 */
export const createFactory = mutation('createFactory', 'factory { id name } error { ...error }');

export const updateFactory = mutation('updateFactory');

/**
 * The factory as its query returns it, with stocks and shipment items, once it is known to exist.
 */
export type Factory = NonNullable<FactoryQuery['factory']>;
