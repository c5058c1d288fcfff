import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

/** All of them. A form starts with the first one, and tells its managers. */
export const fetchWarehouses = query({
  property: 'warehouses',
  document: graphql(`query warehouses { warehouses { id name managers { id name } } }`),
  fetchPolicy: 'network-only',
});

export const fetchStockPositions = query({
  property: 'stockPositions',
  document: graphql(`
    query stockPositions($page: Int, $perPage: Int, $nameCont: String) {
      stockPositions(page: $page, perPage: $perPage, nameCont: $nameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
  fetchPolicy: 'network-only',
  pages: 'stockPositions',
  start: 'onDemand',
});
