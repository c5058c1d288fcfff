import type { ProductionUsagesQuery } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { permission, setting } from '@/Data/settingQueries';

// One plan. Its head and its steps come together; each of its lists has a query of its own, for the tab that shows it.

/** A page is opened with the id of the plan; a screen above it with the plan itself. */
export const planOf = ({ route: { params } }: Source) => ({
  id: (params?.data?.id ?? params?.production?.id ?? params?.id) as string | undefined,
});

export const fetchProduction = query({
  document: graphql(`query production($id: ID!) { production(id: $id) { ...production } }`),
  variables: planOf,
  fetchPolicy: 'cache-and-network',
});

/** The plan with all that there is to choose from in the company's own fields. */
export const fetchPlanToEdit = query({
  document: graphql(`
    query planToEdit($id: ID!) {
      production(id: $id) {
        ...production
        productionType { id procedureTypes { id name factory { id name } } }
        procedures { id procedureType { id name factory { id name } } }
        optionalInputs { id column { ...optionalColumn } }
      }
    }
  `),
  variables: planOf,
});

/** What was put into the plan; for one category of goods by `refetch`. */
export const fetchProductionUsages = query({
  property: 'productionUsages',
  document: graphql(`
    query productionUsages($id: ID!, $variantCategory: ProductVariantCategory) {
      production(id: $id) {
        id
        rawClothsUsages(variantCategory: $variantCategory) {
          ...rawClothsUsage
          cachedStockQuantity cachedStockBatchCount
          productVariant { id variantCategory }
          warehouseStock {
            id
            quantityUnitLabel { ...label }
            warehouse { id name }
            productVariant { id name variantCode }
          }
          batchCloths {
            id code unifieldLabelValue
            unifieldLabelUnitLabel { ...label }
            productVariant { id name variantCode }
          }
        }
      }
    }
  `),
  variables: planOf,
  fetchPolicy: 'cache-and-network',
});

/** Where its goods went, also from cards of their own, and the plans that go on with them. */
export const fetchProductionDocuments = query({
  property: 'productionDocuments',
  document: graphql(`
    query productionDocuments($id: ID!) {
      production(id: $id) {
        ...planDocuments
        subordinates @guess { ...planDocuments }
        followOns @guess { ...productionCard }
      }
    }

    fragment planDocuments on Production {
      id
      receptions { ...receptionCard }
      shipments { ...shipmentCard }
      rawClothsTransfers { ...rawClothsTransfer }
    }
  `),
  variables: planOf,
  fetchPolicy: 'cache-and-network',
});

export const fetchProductionActivities = query({
  property: 'productionActivities',
  document: graphql(`
    query productionActivities($id: ID!) { production(id: $id) { id activities { ...activity } } }
  `),
  variables: planOf,
  fetchPolicy: 'cache-and-network',
});

/** What was recorded of the step that the route names, by whom and by vat. */
export const fetchDyeVatProgresses = query({
  document: graphql(`
    query dyeVatProgresses($procedureId: ID!, $operatorId: ID) {
      dyeVatProgresses(procedureId: $procedureId, operatorId: $operatorId) {
        nodes { ...dyeVatProgress }
        groupByOperator { operator { id name } totalQuantity totalBatchCount }
      }
    }
  `),
  variables: ({ route }) => ({
    procedureId: route.params?.id as string | undefined,
    operatorId: (route.params?.operatorId ?? null) as string | null,
  }),
});

/** The suppliers of what was put in. */
export const fetchRawClothsUsageById = query({
  document: graphql(`
    query rawClothsUsageById($id: ID) {
      rawClothsUsage(id: $id) { id receptions { id supplier { id number } } }
    }
  `),
  start: 'onDemand',
});

/** What was recorded of a step by now. */
export const fetchProgressByNow = query({
  property: 'progressByNow',
  document: graphql(`
    query progressByNow($procedureId: ID!) {
      dyeVatProgresses(procedureId: $procedureId) { nodes { ...dyeVatProgress } }
    }
  `),
  start: 'onDemand',
});

export const productionPermission = permission('productionPermission', 'Production');

/** Switched on, a plan is finished only once all of its steps are. */
export const productionFineControl = setting('productionFineControl', 'production_fine_control');

/** How far the steps are by now. */
export const fetchStepsByNow = query({
  property: 'stepsByNow',
  document: graphql(`
    query stepsByNow($id: ID!) {
      production(id: $id) { id currentProcedure { id } procedures { id status completer { id name } } }
    }
  `),
  start: 'onDemand',
});

export const passProduction = mutation('passProduction');

export const updateProcedure = mutation('updateProcedure');

export const createOrUpdateDyeVatProgress = mutation('createOrUpdateDyeVatProgress');

export const createDigitalDyeVatProgress = mutation('createDigitalDyeVatProgress');

export const updateDigitalDyeVatProgress = mutation('updateDigitalDyeVatProgress');

export const deleteDyeVatProgress = mutation('deleteDyeVatProgress');

export const deleteAllDyeVatProgresses = mutation('deleteAllDyeVatProgresses');

export const updateRawClothsUsage = mutation('updateRawClothsUsage');

export type PlanUsage = NonNullable<ProductionUsagesQuery['production']>['rawClothsUsages'][number];
