import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

// Variants and products as they are made, lie in the warehouses and lie at factories.

export const fetchProductionProducts = query({
  property: 'productionProducts',
  document: graphql(`
    query productionProducts(
      $page: Int, $perPage: Int, $nameCont: String, $titleCont: String, $productCategoryId: ID, $colorCodeCont: String,
      $factoryPatternCodeCont: String, $rawClothNameCont: String, $aliasNameCont: String, $orderNumber: String,
      $sellerId: ID, $customerId: ID
    ) {
      productionProducts(
        page: $page, perPage: $perPage, nameCont: $nameCont, titleCont: $titleCont,
        productCategoryId: $productCategoryId, colorCodeCont: $colorCodeCont,
        factoryPatternCodeCont: $factoryPatternCodeCont, rawClothNameCont: $rawClothNameCont,
        aliasNameCont: $aliasNameCont, orderNumber: $orderNumber, sellerId: $sellerId, customerId: $customerId
      ) {
        nodes {
          product { id name title images { ...attachmentSimple } }
          productionsCount productionQuantities productionPendingQuantities productionWorkingQuantities
          productionToShipQuantities productionShippedQuantities
        }
        pageInfo { ...pageInfo }
        totalCount
        totalProductVariantsCount
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10 }),
  fetchPolicy: 'network-only',
  pages: 'productionProducts',
});

export const fetchProductionProductVariants = query({
  property: 'productionProductVariants',
  document: graphql(`
    query productionProductVariants(
      $page: Int, $perPage: Int, $productId: ID, $productNameCont: String, $productTitleCont: String,
      $productCategoryId: ID, $colorCodeCont: String, $factoryPatternCodeCont: String, $rawClothNameCont: String,
      $productAliasNameCont: String, $orderNumber: String, $sellerId: ID, $customerId: ID
    ) {
      productionProductVariants(
        page: $page, perPage: $perPage, productId: $productId, productNameCont: $productNameCont,
        productTitleCont: $productTitleCont, productCategoryId: $productCategoryId, colorCodeCont: $colorCodeCont,
        factoryPatternCodeCont: $factoryPatternCodeCont, rawClothNameCont: $rawClothNameCont,
        productAliasNameCont: $productAliasNameCont, orderNumber: $orderNumber, sellerId: $sellerId,
        customerId: $customerId
      ) {
        nodes {
          productVariant { ...baseProductVariant rawCloth { id name } }
          productionsCount productionQuantities productionPendingQuantities productionWorkingQuantities
          productionToShipQuantities productionShippedQuantities
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    productId: route.params?.productId as string | undefined,
  }),
  fetchPolicy: 'network-only',
  pages: 'productionProductVariants',
});

export const byProductName = [{ field: 'ProductName', direction: 'ASC' }] as const;

/** The kind of goods comes with the route; samples are finished goods that were cut as such. */
export const fetchWarehouseProductVariants = query({
  property: 'warehouseProductVariants2',
  document: graphql(`
    query warehouseProductVariants2(
      $page: Int, $perPage: Int, $orderBy: [OrderBy!], $variantCategory: ProductVariantCategory, $sample: Boolean,
      $warehouseId: ID, $customerId: ID, $productCategoryId: ID, $productId: ID, $productVariantId: ID, $rawClothNameCont: String,
      $colorCodeCont: String, $patternColorCodeCont: String
    ) {
      warehouseProductVariants2(
        page: $page, perPage: $perPage, orderBy: $orderBy, variantCategory: $variantCategory, sample: $sample,
        warehouseId: $warehouseId, customerId: $customerId, productCategoryId: $productCategoryId, productId: $productId,
        productVariantId: $productVariantId, rawClothNameCont: $rawClothNameCont, colorCodeCont: $colorCodeCont,
        patternColorCodeCont: $patternColorCodeCont
      ) {
        nodes {
          productVariant {
            ...baseProductVariant
            rawCloth { id name }
            defaultPrice { cost currencyUnitLabel { ...label } }
          }
          lastInStockAt lastOutStockAt
          inStockNormalQuantities inStockNormalBatchCount inStockDefectiveQuantities inStockDefectiveBatchCount
        }
        pageInfo { ...pageInfo }
        meta {
          totalCount totalBatchCount totalQuantities incompletedUsagesBatchCount incompletedUsagesQuantities
        }
      }
    }
  `),
  variables: ({ route: { params = {} } }) => {
    const filter = (params.defaultFilterValue ?? {}) as { variantCategory?: string };
    const kind: string = filter.variantCategory ?? params.variantCategory ?? 'finished';
    return {
      page: 1,
      perPage: 10,
      orderBy: [...byProductName],
      variantCategory: kind === 'raw' ? ('raw' as const) : ('finished' as const),
      sample: kind === 'raw' ? undefined : kind === 'sample',
    };
  },
  fetchPolicy: 'network-only',
  pages: 'warehouseProductVariants2',
});

// At factories

export const fetchProductVariantsInRawClothsStock = query({
  property: 'productVariantsInRawClothsStock',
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
  fetchPolicy: 'network-only',
});

const recordOfRoute = ({ route }: Source) => ({ id: route.params?.data?.id });

export const fetchProductVariantWithStock = query({
  property: 'productVariant',
  document: graphql(`
    query productVariantAtFactories($id: ID) {
      productVariant(id: $id) {
        ...baseProductVariant
        rawCloth { id name }
        quantityInFactoryStock
        quantityUnitLabel { ...label }
        inHistories { nodes { ...factoryStockHistory stock { id rawNum } } }
        outHistories { nodes { ...factoryStockHistory stock { id rawNum } } }
      }
    }
  `),
  variables: recordOfRoute,
  fetchPolicy: 'network-only',
});

export const fetchFactoryTotalStocks = query({
  property: 'factoryTotalStocks',
  document: graphql(`
    query factoryTotalStocks($productVariantId: ID!) {
      factoryTotalStocks(productVariantId: $productVariantId) {
        id quantity defectiveQuantity
        factory { id name }
        productVariant { id }
      }
    }
  `),
  variables: ({ route }) => ({ productVariantId: route.params?.data?.id }),
  fetchPolicy: 'network-only',
});

/** What one factory holds of one variant: of the route, or of the form that asks. */
export const fetchFactoryTotalStock = query({
  property: 'factoryTotalStock',
  document: graphql(`
    query factoryTotalStock($productVariantId: ID!, $factoryId: ID!) {
      factoryTotalStock(productVariantId: $productVariantId, factoryId: $factoryId) {
        id quantity quantityWithUnit batchCount defectiveQuantity defectiveBatchCount
        factory { id name }
        productVariant { ...baseProductVariant rawCloth { id name } quantityUnitLabel { ...label } }
        availableImages { ...attachmentSimple }
        stocks { nodes { id rawNum quantity quantityUnitLabel { ...label } } }
        inHistories { nodes { ...factoryStockHistory } }
        outHistories { nodes { ...factoryStockHistory } }
      }
    }
  `),
  variables: ({ route }) => {
    const { productVariantId, factoryId } = route.params?.data ?? {};
    return { productVariantId, factoryId };
  },
  fetchPolicy: 'network-only',
});

export const fetchRawClothsStock = query({
  property: 'rawClothsStock',
  document: graphql(`
    query rawClothsStock($id: ID) {
      rawClothsStock(id: $id) {
        id rawNum batchCount quantity quantityUnitLabel { ...label }
        defectiveBatchCount defectiveQuantity
        factory { id name }
        productVariant { ...baseProductVariant rawCloth { id name } }
        availableImages { ...attachmentSimple }
      }
    }
  `),
  variables: recordOfRoute,
  fetchPolicy: 'network-only',
});

const stockHistories = graphql(`
  query factoryStockHistories(
    $page: Int, $perPage: Int, $orderBy: OrderBy, $stockId: ID!, $direction: FactoryStockDirection
  ) {
    factoryStockHistories(page: $page, perPage: $perPage, orderBy: $orderBy, stockId: $stockId, direction: $direction) {
      nodes { ...factoryStockHistory }
      pageInfo { ...pageInfo }
    }
  }

  fragment factoryStockHistory on FactoryStockHistory {
    id quantity defectiveQuantity createdAt
    trackable { id type number }
    stock { id quantityUnitLabel { ...label } }
    creator { id name }
  }
`);

const historyOf = (direction: 'in' | 'out') => (source: Source) => ({
  page: 1,
  perPage: 10,
  orderBy: newestFirst,
  stockId: recordOfRoute(source).id,
  direction,
});

export const fetchFactoryStockInHistories = query({
  property: 'factoryStockInHistories',
  document: stockHistories,
  variables: historyOf('in'),
  fetchPolicy: 'network-only',
  pages: 'factoryStockHistories',
});

export const fetchFactoryStockOutHistories = query({
  property: 'factoryStockOutHistories',
  document: stockHistories,
  variables: historyOf('out'),
  fetchPolicy: 'network-only',
  pages: 'factoryStockHistories',
});
