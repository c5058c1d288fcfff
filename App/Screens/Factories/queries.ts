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
