import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

export const factoriesGrouped = query({
  property: 'factoriesGrouped',
  document: graphql(
    `query factoriesGrouped($pyNameCont: String) { factoriesGrouped(pyNameCont: $pyNameCont) }`,
  ),
  fetchPolicy: 'network-only',
  start: 'onDemand',
});

export const suppliersGrouped = query({
  property: 'suppliersGrouped',
  document: graphql(
    `query suppliersGrouped($pyNameCont: String) { suppliersGrouped(pyNameCont: $pyNameCont) }`,
  ),
  fetchPolicy: 'network-only',
  start: 'onDemand',
});

export const fetchAllFactory = query({
  property: 'factories',
  document: graphql(`
    query factories($page: Int, $perPage: Int, $nameCont: String) {
      factories(page: $page, perPage: $perPage, nameCont: $nameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
  fetchPolicy: 'network-only',
  pages: 'factories',
  start: 'onDemand',
});

export const fetchAllSupplier = query({
  property: 'suppliers',
  document: graphql(`
    query suppliers($page: Int, $perPage: Int, $nameCont: String) {
      suppliers(page: $page, perPage: $perPage, nameCont: $nameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
  fetchPolicy: 'network-only',
  pages: 'suppliers',
  start: 'onDemand',
});
