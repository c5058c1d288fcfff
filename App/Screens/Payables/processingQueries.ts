/*
 * Describes the server's side of pricing outside processing: one paged query for productions with
 * their `detailPrice`, and two mutations named for setting such prices in bulk. The mutations'
 * names recur in `routes.ts`, where the price forms are registered under them.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

/** What outside factories make, with what was agreed for it. */
export const fetchPricedProductions = query({
  document: graphql(`
    query pricedProductions(
      $page: Int, $perPage: Int, $orderBy: ProductionOrder, $flowType: ProductionFlowType, $factoryId: ID, $customerId: ID,
      $snCont: String, $orderNumber: String, $productNameCont: String, $startDate: Date, $endDate: Date
    ) {
      productions(
        page: $page, perPage: $perPage, orderBy: $orderBy, flowType: $flowType, factoryId: $factoryId,
        customerId: $customerId, snCont: $snCont, orderNumber: $orderNumber, productNameCont: $productNameCont,
        startDate: $startDate, endDate: $endDate
      ) {
        nodes {
          id sn quantity batchCount detailPrice createdAt
          statusLabel { ...label }
          quantityUnitLabel { ...label }
          factory { id name }
          creator { id name }
          order { id orderNumber }
          productVariant { ...baseProductVariant }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Filters left out here, such as `factoryId` or the dates, are optional in the document, so the
  // first request goes without them. `as const` keeps 'outer' a literal; as a plain string it
  // wouldn't fit the enum `ProductionFlowType`.
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst, flowType: 'outer' as const }),
  pages: 'productions',
});

// The prices of many processing jobs at once. Those of receptions are among the changes of receptions.

export const batchUpdateProductionDetailPrice = mutation('batchUpdateProductionDetailPrice');

export const batchUpdateRawClothsTransfersDetailPrice = mutation('batchUpdateRawClothsTransfersDetailPrice');
