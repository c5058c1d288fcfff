/*
 * Asks the server for factories, for what lies in them and for how it came and went. Queries about
 * a single record take its id from `data` in the route's params, so the screen has to be opened
 * with that record. Lists that are searched or paged start on demand or with a first page, and
 * `pages` names the list in the answer that further pages belong to. The GraphQL fragment for
 * stock histories is declared once here and used by name in two documents.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

/**
 * The field has no selection of its own, so its answer is a plain scalar value whose shape the
 * document doesn't tell. No variables are preset either: the filters come from whoever asks.
 */
export const factoriesGrouped = query({
  document: graphql(`
    query factoriesGrouped(
      $pyNameCont: String, $connectorIds: [ID!], $factoryType: FactoryType, $numberCont: String,
      $withRemainderAmount: Boolean
    ) {
      factoriesGrouped(
        pyNameCont: $pyNameCont, connectorIds: $connectorIds, factoryType: $factoryType, numberCont: $numberCont,
        withRemainderAmount: $withRemainderAmount
      )
    }
  `),
  start: 'onDemand',
});

export const fetchAllFactory = query({
  document: graphql(`
    query factories($page: Int, $perPage: Int, $nameCont: String) {
      factories(page: $page, perPage: $perPage, nameCont: $nameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // `nameCont` is left out, so the first page isn't narrowed by name unless the caller adds it.
  variables: () => ({ page: 1, perPage: 20 }),
  pages: 'factories',
  start: 'onDemand',
});

export const mergeFactories = mutation('mergeFactories');

export const fetchRawClothsTransfer = query({
  document: graphql(`
    query rawClothsTransfer($id: ID!) { rawClothsTransfer(id: $id) { ...rawClothsTransfer } }
  `),
  // `$id` is required by the document, so the route must carry `data` with an id. With
  // 'cache-and-network' a cached transfer shows at once and is still asked for again.
  variables: ({ route }) => ({ id: route.params?.data?.id }),
  fetchPolicy: 'cache-and-network',
});

export const fetchProductVariantsInRawClothsStock = query({
  document: graphql(`
    query productVariantsInRawClothsStock {
      productVariantsInRawClothsStock {
        id
        productVariant { ...baseProductVariant rawCloth { id name } }
        quantityInFactoryStockWithUnit
        defectiveQuantityInFactoryStockWithUnit
      }
    }
  `),
});

/**
 * Which kind of record the id belongs to depends on the query: a product variant for
 * `fetchProductVariantWithStock`, a stock for `fetchRawClothsStock` and the histories.
 */
const recordOfRoute = ({ route }: Source) => ({ id: route.params?.data?.id });

/**
 * Uses the fragment `factoryStockHistory`, which is declared in `stockHistories` below; renaming
 * it there breaks this document too. `rawNum` is added here because the fragment's own `stock`
 * lacks it.
 */
export const fetchProductVariantWithStock = query({
  document: graphql(`
    query productVariantAtFactories($id: ID) {
      productVariant(id: $id) {
        ...baseProductVariant
        rawCloth { id name }
        quantityInFactoryStock quantitiesInFactory
        quantityUnitLabel { ...label }
        inHistories { nodes { ...factoryStockHistory stock { id rawNum } } }
        outHistories { nodes { ...factoryStockHistory stock { id rawNum } } }
      }
    }
  `),
  variables: recordOfRoute,
});

export const fetchFactoryTotalStocks = query({
  document: graphql(`
    query factoryTotalStocks($productVariantId: ID!) {
      factoryTotalStocks(productVariantId: $productVariantId) {
        id quantity quantityWithUnit defectiveQuantity
        factory { id name }
        productVariant { id }
      }
    }
  `),
  // The same id as in `recordOfRoute`, but the document calls its variable `productVariantId`, so
  // that helper doesn't fit.
  variables: ({ route }) => ({ productVariantId: route.params?.data?.id }),
});

export const fetchRawClothsStock = query({
  document: graphql(`
    query rawClothsStock($id: ID) {
      rawClothsStock(id: $id) {
        id rawNum batchCount quantity quantityUnitLabel { ...label }
        defectiveBatchCount defectiveQuantity
        factory { id name }
        productVariant { ...baseProductVariant variantCategory rawCloth { id name } product { ...soldProduct } }
        availableImages { ...attachmentSimple }
      }
    }
  `),
  variables: recordOfRoute,
});

const stockHistories = graphql(`
  query factoryStockHistories(
    $page: Int, $perPage: Int, $orderBy: FactoryStockHistoryOrder, $stockId: ID!, $direction: FactoryStockDirection
  ) {
    factoryStockHistories(page: $page, perPage: $perPage, orderBy: $orderBy, stockId: $stockId, direction: $direction) {
      nodes { ...factoryStockHistory }
      pageInfo { ...pageInfo }
    }
  }

  fragment factoryStockHistory on FactoryStockHistory {
    id quantity defectiveQuantity @guess createdAt
    trackable { __typename id @guess type @guess number @guess sn @guess }
    stock { id quantityUnitLabel { ...label } }
    creator { id name }
  }
`);

/**
 * Takes the direction when the query is defined and the route only when it is asked. For
 * `historyOf('in')` and a route whose record has the id '7', this gives page 1 with 10 entries,
 * newest first, `stockId` '7' and `direction` 'in'.
 */
const historyOf = (direction: 'in' | 'out') => (source: Source) => ({
  page: 1,
  perPage: 10,
  orderBy: newestFirst,
  stockId: recordOfRoute(source).id,
  direction,
});

/**
 * Both directions share one document and answer under the same field, `factoryStockHistories`.
 * `property` therefore gives each of them its own name, while `pages` is the same for both.
 */
export const fetchFactoryStockInHistories = query({
  property: 'factoryStockInHistories',
  document: stockHistories,
  variables: historyOf('in'),
  pages: 'factoryStockHistories',
});

export const fetchFactoryStockOutHistories = query({
  property: 'factoryStockOutHistories',
  document: stockHistories,
  variables: historyOf('out'),
  pages: 'factoryStockHistories',
});

/** Stock that is kept as a quantity, without rolls. */
export const fetchWarehouseStocks = query({
  document: graphql(`
    query warehouseStocks($page: Int, $perPage: Int, $rawClothNameCont: String) {
      warehouseStocks(page: $page, perPage: $perPage, rawClothNameCont: $rawClothNameCont) {
        nodes {
          id quantity factoryNumbers
          quantityUnitLabel { ...label }
          warehouse { id name }
          productVariant {
            id name variantCode variantCategory availableImages { ...attachmentSimple } product { ...soldProduct }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
  pages: 'warehouseStocks',
  start: 'onDemand',
});
