import type { ProductionStatus } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { newestFirst } from '@/Data/variables';
import { planListOf } from './planLists';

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
  fetchPolicy: 'cache-a-while',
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
    query productions(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $urgentFirst: Boolean, $status: ProductionStatus,
      $flowType: ProductionFlowType, $productionCategoryId: ID, $productVariantId: ID, $allOrderItemId: ID,
      $orderNumber: String, $orderTypeId: ID, $customerId: ID, $sellerId: ID, $factoryId: ID, $producerId: ID,
      $creatorId: ID, $snCont: String, $productName: String, $productNameCont: String, $rawClothId: ID, $colorId: ID,
      $factoryPatternId: ID, $factoryPatternColorCodeCont: String, $procedureKindId: ID, $colorTag: ColorTag,
      $startDate: Date, $endDate: Date, $shippedAtStart: Date, $shippedAtEnd: Date
    ) {
      productions(
        page: $page, perPage: $perPage, orderBy: $orderBy, urgentFirst: $urgentFirst, status: $status,
        flowType: $flowType, productionCategoryId: $productionCategoryId, productVariantId: $productVariantId,
        allOrderItemId: $allOrderItemId, orderNumber: $orderNumber, orderTypeId: $orderTypeId,
        customerId: $customerId, sellerId: $sellerId, factoryId: $factoryId, producerId: $producerId,
        creatorId: $creatorId, snCont: $snCont, productName: $productName, productNameCont: $productNameCont,
        rawClothId: $rawClothId, colorId: $colorId, factoryPatternId: $factoryPatternId,
        factoryPatternColorCodeCont: $factoryPatternColorCodeCont, procedureKindId: $procedureKindId,
        colorTag: $colorTag, startDate: $startDate, endDate: $endDate, shippedAtStart: $shippedAtStart,
        shippedAtEnd: $shippedAtEnd
      ) {
        nodes { ...productionCard }
        pageInfo { ...pageInfo }
      }
      productionsMeta(
        flowType: $flowType, productionCategoryId: $productionCategoryId, productVariantId: $productVariantId,
        allOrderItemId: $allOrderItemId, orderNumber: $orderNumber, orderTypeId: $orderTypeId,
        customerId: $customerId, sellerId: $sellerId, factoryId: $factoryId, producerId: $producerId,
        creatorId: $creatorId, snCont: $snCont, productName: $productName, productNameCont: $productNameCont,
        rawClothId: $rawClothId, colorId: $colorId, factoryPatternId: $factoryPatternId,
        factoryPatternColorCodeCont: $factoryPatternColorCodeCont, procedureKindId: $procedureKindId,
        colorTag: $colorTag, startDate: $startDate, endDate: $endDate, shippedAtStart: $shippedAtStart,
        shippedAtEnd: $shippedAtEnd
      ) { statusCounts { name count } }
    }
  `),
  variables: listVariables,
  fetchPolicy: 'network-only',
  pages: 'productions',
});

/** Plans of whatever status, such as all of an order. */
export const fetchProductionsSimpleNoMeta = query({
  property: 'productions',
  document: graphql(`
    query allProductions(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $urgentFirst: Boolean, $status: ProductionStatus,
      $flowType: ProductionFlowType, $productionCategoryId: ID, $productVariantId: ID, $allOrderItemId: ID,
      $orderNumber: String, $orderTypeId: ID, $customerId: ID, $sellerId: ID, $factoryId: ID, $producerId: ID,
      $creatorId: ID, $snCont: String, $productName: String, $productNameCont: String, $rawClothId: ID, $colorId: ID,
      $factoryPatternId: ID, $factoryPatternColorCodeCont: String, $procedureKindId: ID, $colorTag: ColorTag,
      $startDate: Date, $endDate: Date, $shippedAtStart: Date, $shippedAtEnd: Date
    ) {
      productions(
        page: $page, perPage: $perPage, orderBy: $orderBy, urgentFirst: $urgentFirst, status: $status,
        flowType: $flowType, productionCategoryId: $productionCategoryId, productVariantId: $productVariantId,
        allOrderItemId: $allOrderItemId, orderNumber: $orderNumber, orderTypeId: $orderTypeId,
        customerId: $customerId, sellerId: $sellerId, factoryId: $factoryId, producerId: $producerId,
        creatorId: $creatorId, snCont: $snCont, productName: $productName, productNameCont: $productNameCont,
        rawClothId: $rawClothId, colorId: $colorId, factoryPatternId: $factoryPatternId,
        factoryPatternColorCodeCont: $factoryPatternColorCodeCont, procedureKindId: $procedureKindId,
        colorTag: $colorTag, startDate: $startDate, endDate: $endDate, shippedAtStart: $shippedAtStart,
        shippedAtEnd: $shippedAtEnd
      ) {
        nodes { ...productionCard }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: listVariables,
  fetchPolicy: 'network-only',
  pages: 'productions',
});

/** Parts of plans that have a card of their own, from whatever plans. */
export const fetchProductionSubordinates = query({
  property: 'productionSubordinates',
  document: graphql(`
    query productionSubordinates(
      $page: Int, $perPage: Int, $orderBy: OrderBy, $statuses: [ProductionStatus!], $orderId: ID
    ) {
      productionSubordinates(
        page: $page, perPage: $perPage, orderBy: $orderBy, statuses: $statuses, orderId: $orderId
      ) {
        nodes {
          ...productionPart
          remainQuantity remainBatchCount
          order { id urgent }
          orderItem { id quantityChanges { ...orderedQuantity } }
          parent { id sn createdAt creator { id name } order { id orderNumber } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    statuses: ['working', 'to_ship'] as ProductionStatus[],
  }),
  fetchPolicy: 'network-only',
  pages: 'productionSubordinates',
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

/** How far a plan is by now, how much went in, and how much has left. */
export const fetchPlanNow = query({
  property: 'planNow',
  document: graphql(`
    query planNow($id: ID!) {
      production(id: $id) {
        id sn status flowType shippedQuantity shippedBatchCount rawClothsUsagesQuantityCount
        receptions { id }
        shipments { id }
        rawClothsTransfers { id }
        statusLabel { ...label }
        quantityUnitLabel { ...label }
      }
    }
  `),
  fetchPolicy: 'network-only',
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

// The way of a plan: `productionFlow.ts` tells which status a step leads to.

export const updateProductionStatus = mutation(
  graphql(`
    mutation updateProductionStatus($input: UpdateProductionStatusInput!) {
      updateProductionStatus(input: $input) { success }
    }
  `),
);

export const updateProductionStatuses = mutation(
  graphql(`
    mutation updateProductionStatuses($input: UpdateProductionStatusesInput!) {
      updateProductionStatuses(input: $input) { success }
    }
  `),
);

export const resetProductionToPending = mutation(
  graphql(`
    mutation resetProductionToPending($input: IdInput!) { resetProductionToPending(input: $input) { success } }
  `),
);

export const updateProductionFlowType = mutation(
  graphql(`
    mutation updateProductionFlowType($input: UpdateProductionFlowTypeInput!) {
      updateProductionFlowType(input: $input) { success }
    }
  `),
);

export const updateProduction = mutation(
  graphql(`
    mutation updateProduction($input: UpdateProductionInput!) {
      updateProduction(input: $input) { production { id } error { ...error } }
    }
  `),
);

export const followProduction = mutation(
  graphql(`mutation followProduction($input: IdInput!) { followProduction(input: $input) { success } }`),
);

export const unfollowProduction = mutation(
  graphql(`mutation unfollowProduction($input: IdInput!) { unfollowProduction(input: $input) { success } }`),
);

export const batchCreateReceptions = mutation(
  graphql(`
    mutation batchCreateReceptions($input: ProductionIdsInput!) {
      batchCreateReceptions(input: $input) { receptions { id } error { ...error } }
    }
  `),
);

export const batchCreateShipments = mutation(
  graphql(`
    mutation batchCreateShipments($input: ProductionIdsInput!) {
      batchCreateShipments(input: $input) { shipments { id } error { ...error } }
    }
  `),
);

export const batchUpdateProcedures = mutation(
  graphql(`
    mutation batchUpdateProcedures($input: BatchUpdateProceduresInput!) {
      batchUpdateProcedures(input: $input) { success }
    }
  `),
);

export const batchUpdateProductionDetailPrice = mutation(
  graphql(`
    mutation batchUpdateProductionDetailPrice($input: DetailPriceInput!) {
      batchUpdateProductionDetailPrice(input: $input) { success }
    }
  `),
);
