import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';

export const factoriesGrouped = query({
  property: 'factoriesGrouped',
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
  fetchPolicy: 'network-only',
  start: 'onDemand',
});

export const suppliersGrouped = query({
  property: 'suppliersGrouped',
  document: graphql(`
    query suppliersGrouped($pyNameCont: String, $numberCont: String, $withRemainderAmount: Boolean) {
      suppliersGrouped(pyNameCont: $pyNameCont, numberCont: $numberCont, withRemainderAmount: $withRemainderAmount)
    }
  `),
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

/** Whether the factory `id` holds the materials that a production plan needs. */
export const fetchProductionMaterialStockStatus = query({
  property: 'productionMaterialStockStatus',
  document: graphql(`
    query productionMaterialStockStatus($id: ID!, $productionId: ID) {
      factory(id: $id) { id productionMaterialStockStatus(productionId: $productionId) }
    }
  `),
  fetchPolicy: 'network-only',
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

export const mergeFactories = mutation(
  graphql(`mutation mergeFactories($input: MergeInput!) { mergeFactories(input: $input) { success } }`),
);

export const mergeSuppliers = mutation(
  graphql(`mutation mergeSuppliers($input: MergeInput!) { mergeSuppliers(input: $input) { success } }`),
);
