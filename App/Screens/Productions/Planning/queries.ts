import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';

// Types of production with their steps, and how plans are made and scheduled.

const typesDocument = graphql(`
  query productionTypes($page: Int, $perPage: Int, $pyNameCont: String) {
    productionTypes(page: $page, perPage: $perPage, pyNameCont: $pyNameCont) {
      nodes { ...productionType }
      pageInfo { ...pageInfo }
    }
  }
`);

/** A form for a new plan starts with the first of them. */
export const fetchProductionTypes = query({
  property: 'productionTypes',
  document: typesDocument,
  variables: () => ({ page: 1, perPage: 20 }),
  pages: 'productionTypes',
});

export const fetchProductionType = query({
  document: graphql(`query productionType($id: ID) { productionType(id: $id) { ...productionType } }`),
  start: 'onDemand',
});

/** How much of an order's line is ordered, and planned by now. */
export const plannedQuantity = query({
  property: 'plannedQuantity',
  document: graphql(`
    query plannedQuantity($id: ID) {
      orderItem(id: $id) {
        id quantity productionQuantity quantityUnitLabel { ...label }
        productVariant { id product { ...soldProduct } }
      }
    }
  `),
  start: 'onDemand',
});

export const fetchProcedureKinds = query({
  document: graphql(`
    query procedureKinds($page: Int, $perPage: Int, $pyNameCont: String) {
      procedureKinds(page: $page, perPage: $perPage, pyNameCont: $pyNameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
  pages: 'procedureKinds',
  start: 'onDemand',
});

export const createProductionType = mutation('createProductionType', 'productionType { id name }');

export const createProcedureType = mutation('createProcedureType');

export const updateProcedureType = mutation('updateProcedureType');

export const createProduction = mutation('createProduction', 'production { id sn } error { ...error }');

export const createProductionsFromOrderAuto = mutation(
  'createProductionsFromOrderAuto',
  'productions { id sn } errors { ...error }',
);

export const batchCreateProductions = mutation(
  'batchCreateProductions',
  'productions @guess { id sn } errors { ...error }',
);

/** Schedules a plan and gives its first part a card of its own. */
export const createSubordinateProductionFirst = mutation(
  'createSubordinateProductionFirst',
  'production { id sn }',
);

export const createSubordinateProduction = mutation('createSubordinateProduction', 'productions { id sn }');
