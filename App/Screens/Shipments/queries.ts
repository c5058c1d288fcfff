import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

export const fetchAllLogisticsCompanies = query({
  property: 'logisticsCompanies',
  document: graphql(`
    query logisticsCompanies($page: Int, $perPage: Int, $pyNameCont: String) {
      logisticsCompanies(page: $page, perPage: $perPage, pyNameCont: $pyNameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
  fetchPolicy: 'network-only',
  pages: 'logisticsCompanies',
  start: 'onDemand',
});
