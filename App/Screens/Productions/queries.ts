import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

export const fetchProductionCategories = query({
  property: 'productionCategories',
  document: graphql(`
    query productionCategories($page: Int, $perPage: Int, $pyNameCont: String) {
      productionCategories(page: $page, perPage: $perPage, pyNameCont: $pyNameCont) {
        nodes {
          id
          name
          batchCategory
        }
        pageInfo {
          ...pageInfo
        }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 100 }),
  fetchPolicy: 'cache-and-network',
  pages: 'productionCategories',
});
