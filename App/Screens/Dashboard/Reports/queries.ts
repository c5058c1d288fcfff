/*
 * Holds the queries behind the four statistics lists and the one behind an unfolded product. Each
 * pairs a GraphQL document with a function that works out its first variables from the props or
 * the route. Where a list is loaded page by page, pages names the field of the answer that holds
 * nodes and pageInfo. Both stock queries take their period from stockPeriod, so a product and its
 * colours are counted over the same days.
 */
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';
import { formatDate } from '@/Utilities/dates';

// Statistics of stock, sales and returns.

/** The current month: the stock figures have no other period. */
function stockPeriod() {
  // Read once, so that both ends belong to the same month even if midnight passes between them.
  const now = new Date();
  // Day 0 of a month is the last day of the month before. In a leap year's February getMonth() is
  // 1, so the start is day 1 of month 1 and the end is day 0 of month 2, the 29th. In December
  // month 12 rolls over into the next year, and its day 0 is the 31st.
  return {
    warehouseHistroyStartDate: formatDate(new Date(now.getFullYear(), now.getMonth(), 1)),
    warehouseHistroyEndDate: formatDate(new Date(now.getFullYear(), now.getMonth() + 1, 0)),
  };
}

/**
 * Both stock queries spread it by name, and the type generated from it is what movements in
 * StockStatistics takes; a figure added here must be added there to be seen.
 */
export const stockHistoryFragment = graphql(`
  fragment stockHistory on WarehouseHistoryMeta { previousQuantity inQuantity outQuantity remainderQuantity }
`);

/**
 * Period and warehouse are passed twice, to the list and to the figures of each node. Changing
 * only one of them would let the rows disagree with the list they stand in.
 */
export const fetchProductsRaw = query({
  property: 'productsRaw',
  document: graphql(`
    query productsRaw(
      $page: Int, $perPage: Int, $variantCategory: ProductVariantCategory, $nameOrTitleCont: String,
      $patternColorCodeCont: String, $colorCodeCont: String, $colorPyCodeCont: String, $aliasNameCont: String,
      $filterAllZero: Boolean, $name: String, $warehouseId: ID, $warehouseHistroyStartDate: Date,
      $warehouseHistroyEndDate: Date
    ) {
      products(
        page: $page, perPage: $perPage, variantCategory: $variantCategory, nameOrTitleCont: $nameOrTitleCont,
        patternColorCodeCont: $patternColorCodeCont, colorCodeCont: $colorCodeCont,
        colorPyCodeCont: $colorPyCodeCont, aliasNameCont: $aliasNameCont, filterAllZero: $filterAllZero,
        name: $name, warehouseId: $warehouseId, warehouseHistroyStartDate: $warehouseHistroyStartDate,
        warehouseHistroyEndDate: $warehouseHistroyEndDate
      ) {
        nodes {
          id name title variantsCount
          images { ...attachmentSimple }
          warehouseHistoryMeta(
            startDate: $warehouseHistroyStartDate, endDate: $warehouseHistroyEndDate, warehouseId: $warehouseId
          ) { ...stockHistory }
        }
        pageInfo { ...pageInfo }
        totalCount
        warehouseHistoryMeta { ...stockHistory }
      }
    }
  `),
  // The segment of StockStatistics becomes the category as it is; the cast only tells the compiler
  // so. The period is worked out at each call, not once when the module loads.
  variables: ({ props }) => ({
    page: 1,
    perPage: 20,
    variantCategory: props.segment as ProductVariantCategory,
    ...stockPeriod(),
  }),
  pages: 'products',
});

/** The stock figures of each colour of one product. */
export const fetchProductForFinancialReport = query({
  property: 'productForFinancialReport',
  document: graphql(`
    query productForFinancialReport(
      $id: ID!, $page: Int, $perPage: Int, $warehouseId: ID, $warehouseHistroyStartDate: Date,
      $warehouseHistroyEndDate: Date
    ) {
      product(id: $id) {
        id
        skus(warehouseId: $warehouseId, page: $page, perPage: $perPage) {
          nodes {
            id variantCode
            images { ...attachmentSimple }
            rawCloth { id name }
            warehouseHistoryMeta(
              startDate: $warehouseHistroyStartDate, endDate: $warehouseHistroyEndDate, warehouseId: $warehouseId
            ) { ...stockHistory }
          }
        }
      }
    }
  `),
  // Colours draws the nodes without paging, so one page has to hold them all; beyond 9999 the rest
  // would be left out. An undefined warehouseId leaves the figures unnarrowed. The fetch policy
  // lets cached figures show while fresh ones are on their way.
  variables: ({ props }) => ({
    id: props.id as string,
    warehouseId: props.warehouseId as string | undefined,
    page: 1,
    perPage: 9999,
    ...stockPeriod(),
  }),
  fetchPolicy: 'cache-and-network',
});

export const topCustomers = query({
  document: graphql(`
    query topCustomers {
      topCustomers @narrowed {
        nodes {
          id batchClothCount shippedLengthWithUnit shippedWeightWithUnit
          customer { id name connectors { id } }
          shippedAmountDetails { ...currency }
          receivedAmountDetails { ...currency }
          remainderAmountDetails { ...currency }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
  pages: 'topCustomers',
});

export const topProducts = query({
  document: graphql(`
    query topProducts($page: Int, $perPage: Int, $startDate: Date, $endDate: Date) {
      topProducts(page: $page, perPage: $perPage, startDate: $startDate, endDate: $endDate) {
        nodes {
          id batchClothCount shippedLengthWithUnit shippedWeightWithUnit
          product { id name title }
          shippedAmountDetails { ...currency }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The route's filters are spread last and so win over the page values. Opened with a startDate
  // and an endDate, the query asks for page 1 of 20 within them; without params the spread adds
  // nothing.
  variables: ({ route }) => ({ page: 1, perPage: 20, ...(route.params?.defaultFilterValue as object) }),
  pages: 'topProducts',
});

export const topRefundsByCustomerProduct = query({
  document: graphql(`
    query topRefundsByCustomerProduct($page: Int, $perPage: Int, $startDate: Date, $endDate: Date) {
      topRefundsByCustomerProduct(page: $page, perPage: $perPage, startDate: $startDate, endDate: $endDate) {
        nodes {
          id lengthQuantityWithUnit weightQuantityWithUnit refundMoneyWithUnit
          customer { id name connectors { id } }
          product { id name title }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // As with topProducts, a period in the route narrows the first request already.
  variables: ({ route }) => ({ page: 1, perPage: 20, ...(route.params?.defaultFilterValue as object) }),
  pages: 'topRefundsByCustomerProduct',
});
