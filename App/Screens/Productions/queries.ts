import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

export const fetchProductionCategories = query({
  property: 'productionCategories',
  document: graphql(`
    query productionCategories($page: Int, $perPage: Int, $pyNameCont: String) {
      productionCategories(page: $page, perPage: $perPage, pyNameCont: $pyNameCont) {
        nodes { id name batchCategory }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 100 }),
  fetchPolicy: 'cache-and-network',
  pages: 'productionCategories',
});

/** How many orders are open and how many plans wait to be scheduled. Screens that change either load it again. */
export const fetchHeaderData = query({
  property: 'headerData',
  document: graphql(`
    query headerData($completed: Boolean, $status: ProductionStatus) {
      orders(page: 1, perPage: 1, completed: $completed) { pageInfo { totalCount } }
      productions(page: 1, perPage: 1, status: $status) { pageInfo { totalCount } }
    }
  `),
  variables: () => ({ completed: false, status: 'pending' as const }),
  fetchPolicy: 'cache-and-network',
});

export const fetchProductionSn = query({
  property: 'productionSn',
  document: graphql(`
    query productionSn($page: Int, $perPage: Int, $snCont: String, $orderNumber: String, $orderBy: OrderBy) {
      productions(
        page: $page, perPage: $perPage, snCont: $snCont, orderNumber: $orderNumber, orderBy: $orderBy
      ) {
        nodes { id sn order { id } colorTagLabel { ...label } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  fetchPolicy: 'network-only',
  pages: 'productions',
  start: 'onDemand',
});

export const deleteProduction = mutation(
  graphql(`mutation deleteProduction($input: IdInput!) { deleteProduction(input: $input) { success } }`),
);

/** Rolls that the plan is to mend. */
export const returnBatchClothToFactory = mutation(
  graphql(`
    mutation returnBatchClothToFactory($input: ReturnBatchClothToFactoryInput!) {
      returnBatchClothToFactory(input: $input) { success }
    }
  `),
);

export const batchCancelReturnFromProduction = mutation(
  graphql(`
    mutation batchCancelReturnFromProduction($input: CancelReturnFromProductionInput!) {
      batchCancelReturnFromProduction(input: $input) { success }
    }
  `),
);
