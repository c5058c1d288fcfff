/*
 * Declares what the production pages read and change: each `query` couples a GraphQL document with
 * the variables it starts from, and each `mutation` is known by its name alone. Where variables
 * depend on the page, a function works them out from the route or the props of the caller. Paged
 * lists start at page 1 and name in `pages` the field that holds their nodes and page info. The
 * hooks `usePlanWay` and `usePlanActions` take several of the mutations from here and decide when
 * and with which input they are sent.
 */
import type { ProductionStatus } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { newestFirst } from '@/Data/variables';
import { paramsOf } from '@/Store/navigation';
import { planOf } from './Detail/queries';
import { planListOf } from './planLists';

/**
 * `$pyNameCont` is declared but not among the starting variables, so the first request is not
 * narrowed by it.
 */
export const fetchProductionCategories = query({
  document: graphql(`
    query productionCategories($page: Int, $perPage: Int, $pyNameCont: String) {
      productionCategories(page: $page, perPage: $perPage, pyNameCont: $pyNameCont) {
        nodes { id name batchCategory }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // With 100 to a page, up to 100 categories arrive in one request; only beyond that is a second
  // page needed.
  variables: () => ({ page: 1, perPage: 100 }),
  fetchPolicy: 'cache-a-while',
  pages: 'productionCategories',
});

/** How many orders are open and how many plans wait to be scheduled, for the counters of the Work tab. */
export const fetchHeaderData = query({
  property: 'headerData',
  document: graphql(`
    query headerData($completed: Boolean, $status: ProductionStatus) {
      orders(page: 1, perPage: 1, completed: $completed) { pageInfo { totalCount } }
      productions(page: 1, perPage: 1, status: $status) { pageInfo { totalCount } }
    }
  `),
  // Both fields of the document ask for one record per page, as only `totalCount` is read. `as
  // const` keeps 'pending' a literal type; a plain string would not fit `ProductionStatus`.
  variables: () => ({ completed: false, status: 'pending' as const }),
  fetchPolicy: 'cache-and-network',
});

/**
 * Serves both lists of plans below, and the order of the spreads decides who wins:
 * `defaultFilterValue` overrides what stands above it, `productionsParams` overrides both, and
 * `urgentFirst` comes last so that neither can turn it off. A route with status 'working' and a
 * `defaultFilterValue` of status 'pending' thus lists pending plans. Without a status in the
 * route, the first tab of its plan list counts. `flowType` is left out altogether, not sent as
 * null, where the list is not limited to own work, since spreading `false` adds nothing.
 */
const listVariables = ({ route }: Source) => ({
  page: 1,
  perPage: 10,
  orderBy: { field: 'DueAt', direction: 'DESC' as const },
  status: (route.params?.status ?? planListOf(route.name).tabs[0]) as ProductionStatus | null,
  ...(planListOf(route.name).own && { flowType: 'self' as const }),
  productVariantId: (route.params?.productVariantId ?? null) as string | null,
  ...route.params?.defaultFilterValue,
  ...route.params?.productionsParams,
  urgentFirst: true,
});

/** Plans, and how many there are in each status under the same filters. */
export const fetchProductionsSimple = query({
  property: 'productions',
  document: graphql(`
    query productions {
      productions @narrowed {
        nodes { ...productionCard }
        pageInfo { ...pageInfo }
      }
      productionsMeta @narrowed { statusCounts { name count } }
    }
  `),
  variables: listVariables,
  pages: 'productions',
});

/** Plans of whatever status, such as all of an order. */
export const fetchProductionsSimpleNoMeta = query({
  document: graphql(`
    query allProductions {
      productions @narrowed {
        nodes { ...productionCard }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: listVariables,
  pages: 'productions',
});

/** Parts of plans that have a card of their own, from whatever plans. */
export const fetchProductionSubordinates = query({
  document: graphql(`
    query productionSubordinates(
      $page: Int, $perPage: Int, $orderBy: ProductionOrder, $statuses: [ProductionStatus!], $orderId: ID
    ) {
      productionSubordinates(
        page: $page, perPage: $perPage, orderBy: $orderBy, statuses: $statuses, orderId: $orderId
      ) {
        nodes {
          ...productionPart
          remainQuantity
          order { id urgent }
          orderItem { id quantityChanges { ...orderedQuantity } }
          parent { id sn createdAt creator { id name } order { id orderNumber } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Starts with parts that are under way, in 'working' or 'to_ship'. `orderId` is declared in the
  // document but not set here, so parts of whatever order come until a filter names one.
  variables: () => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    statuses: ['working', 'to_ship'] as ProductionStatus[],
  }),
  pages: 'productionSubordinates',
});

/** Plans to choose from, by their numbers: those of a factory where the form names it. */
export const fetchProductionSn = query({
  property: 'productionSn',
  document: graphql(`
    query productionSn(
      $page: Int, $perPage: Int, $snCont: String, $orderNumber: String, $orderBy: ProductionOrder, $factoryId: ID
    ) {
      productions(
        page: $page, perPage: $perPage, snCont: $snCont, orderNumber: $orderNumber, orderBy: $orderBy,
        factoryId: $factoryId
      ) {
        nodes { id sn order { id } colorTagLabel { ...label } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // `factoryId` is added only for a receiver of type 'Factory': `receiverType: 'Factory'` with
  // `receiverId: '7'` gives `factoryId: '7'`. Any other type, or a form without `formParams`, adds
  // no key, and plans of all factories can be chosen. The cast of `receiverId` is not checked at
  // run time.
  variables: ({ props: { formParams } }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    ...(formParams?.receiverType === 'Factory' && { factoryId: formParams.receiverId as string }),
  }),
  pages: 'productions',
  start: 'onDemand',
});

/** How far a plan is by now, how much went in, and how much has left. */
export const fetchPlanNow = query({
  property: 'planNow',
  document: graphql(`
    query planNow($id: ID!) {
      production(id: $id) {
        ...planTaken
        remainQuantity
        subordinates @guess { ...planTaken }
        scheduledFrom @guess { ...planTaken subordinates @guess { ...planTaken } }
        qualityControlTask { id completedQuantity completedBatchCount }
        orderItem { id }
        productVariant { id name variantCode rawCloth { id name rawProductVariant { id } } product { ...soldProduct } }
        factory { id name }
        receptions { id }
        shipments { id }
        rawClothsTransfers { id }
        statusLabel { ...label }
        quantityUnitLabel { ...label }
      }
    }
  `),
  start: 'onDemand',
});

/**
 * `$snCont` is required and nothing here supplies it, so the caller has to pass it with each
 * request. No page size is asked for and no page info is read, which leaves the number of plans
 * returned to the server.
 */
export const fetchPlansNumbered = query({
  property: 'plansNumbered',
  document: graphql(
    `query plansNumbered($snCont: String!) { productions(snCont: $snCont) { nodes { id sn } } }`,
  ),
  start: 'onDemand',
});

/**
 * `usePlanActions` hands this to `useVoid`, which puts a question before it.
 */
export const deleteProduction = mutation('deleteProduction');

/** Sends rolls to the factory of a plan that mends them. */
export const returnBatchClothToFactory = mutation('returnBatchClothToFactory');

export const batchCancelReturnFromProduction = mutation('batchCancelReturnFromProduction');

// The way of a plan: `productionSteps.ts` tells which status a step leads to.

export const updateProductionStatus = mutation('updateProductionStatus');

/**
 * `usePlanWay` sends this once for each input that `targetsOf` gives, one after the other. If one
 * of them fails, the later ones are not sent, while those before it have already taken effect.
 */
export const updateProductionStatuses = mutation('updateProductionStatuses');

/**
 * Takes the id alone, with no status to aim for. `usePlanWay` sends it for the step 'reschedule',
 * after a question marked as dangerous.
 */
export const resetProductionToPending = mutation('resetProductionToPending');

/**
 * `usePlanActions` swaps 'self' with 'outer' and 'self_repair' with 'repair', so a repair plan
 * stays one. Cards already opened from the plan are not switched along with it.
 */
export const updateProductionFlowType = mutation('updateProductionFlowType');

/**
 * Carries the urgent mark in `usePlanActions`, but only for a plan without an order; otherwise the
 * mark goes to the order. For a card, the id sent is that of the plan it was scheduled from.
 */
export const updateProduction = mutation('updateProduction');

/**
 * Offered while `followed` is falsy, and its counterpart below while `followed` is not exactly
 * false. If the server leaves the field out, both are therefore offered.
 */
export const followProduction = mutation('followProduction');

export const unfollowProduction = mutation('unfollowProduction');

export const batchCreateReceptions = mutation('batchCreateReceptions');

export const batchCreateShipments = mutation('batchCreateShipments');

export const batchUpdateProcedures = mutation('batchUpdateProcedures');

/** The rolls that a repair plan is to mend, or that were used up. */
export const fetchProductionBatchCloths = query({
  property: 'productionBatchCloths',
  document: graphql(`
    query productionBatchCloths($id: ID!) {
      production(id: $id) { id batchCloths { ...baseBatchCloth ...labelledBatchCloth } rawClothsUsages { id } }
    }
  `),
  variables: planOf,
  fetchPolicy: 'cache-and-network',
});

export const createRawClothsUsage = mutation('createRawClothsUsage');

export const deleteRawClothsUsage = mutation('deleteRawClothsUsage');

/** Whether the factory `id` holds the materials that a production plan needs. */
export const fetchProductionMaterialStockStatus = query({
  property: 'productionMaterialStockStatus',
  document: graphql(`
    query productionMaterialStockStatus($id: ID!, $productionId: ID) {
      factory(id: $id) { id productionMaterialStockStatus(productionId: $productionId) }
    }
  `),
  start: 'onDemand',
});

/** Orders with what is in production for them. */
export const fetchOrdersWithProductionInfo = query({
  property: 'orders',
  document: graphql(`
    query ordersWithProductionInfo {
      orders @narrowed {
        nodes {
          ...orderCard
          totalMergedQuantities
          productionsMeta { ...productionsMeta }
          items { productionsMeta { ...productionsMeta } }
        }
        pageInfo { ...pageInfo }
      }
      ordersMeta @narrowed {
        issueTypeCounts { name count }
        issueCount
      }
      orderTypes { id orderStatuses { id name uncompletedOrderCount orderCountByShowCompleted } }
    }
  `),
  // `completed: false` stands before the spread, so a route whose `defaultFilterValue` says
  // `completed: true` gets finished orders instead.
  variables: (source) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    completed: false,
    ...source.route.params?.defaultFilterValue,
  }),
  pages: 'orders',
});

/**
 * Goods in production with their number of plans and their quantities by status, one row per
 * product. The two totals stand beside the nodes, not in a row.
 */
export const fetchProductionProducts = query({
  document: graphql(`
    query productionProducts {
      productionProducts @narrowed {
        nodes {
          product { id name title images { ...attachmentSimple } }
          productionsCount productionQuantities productionPendingQuantities productionWorkingQuantities
          productionToShipQuantities productionShippedQuantities
        }
        pageInfo { ...pageInfo }
        totalCount
        totalProductVariantsCount
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10 }),
  pages: 'productionProducts',
});

/**
 * The same figures one level down, a row for each variant.
 */
export const fetchProductionProductVariants = query({
  document: graphql(`
    query productionProductVariants {
      productionProductVariants @narrowed {
        nodes {
          productVariant { ...baseProductVariant rawCloth { id name } }
          productionsCount productionQuantities productionPendingQuantities productionWorkingQuantities
          productionToShipQuantities productionShippedQuantities
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The route type of `ProductionProductVariants` demands `productId`, but the cast does not
  // enforce it: opened without one, the value is undefined and the list is not tied to a product.
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    productId: route.params?.productId as string | undefined,
  }),
  pages: 'productionProductVariants',
});

/** What the factory that the route names, or all of them, hold of its raw cloth. */
export const fetchRawClothStockQuantity = query({
  property: 'rawClothStockQuantity',
  document: graphql(`
    query rawClothStockQuantity($id: ID!, $factoryId: ID) {
      rawCloth(id: $id) {
        id
        rawClothsStocksQuantity(factoryId: $factoryId)
        rawProductVariant { id quantityUnitLabel { ...label } }
      }
    }
  `),
  variables: ({ route }) => {
    // The route calls it `rawClothId`, while the document wants it as the required `$id`.
    // `factoryId` may be undefined, and then no single factory is singled out.
    const { rawClothId: id, factoryId } = paramsOf<string>(route);
    return { id, factoryId };
  },
});
