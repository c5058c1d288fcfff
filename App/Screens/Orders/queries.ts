import type { OrderEvent } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { tagOptions } from '@/Data/tagOptions';
import { newestFirst, orderIdOf } from '@/Data/variables';

// Sales orders: their lists, one order, and what changes it. Beside this file: `orderItemQueries` for their lines,
// and `orderLookupQueries` for flows that start from an order.

const ordersDocument = graphql(`
  query orders {
    orders @narrowed {
      nodes { ...orderCard }
      pageInfo { ...pageInfo }
    }
    ordersMeta @narrowed {
      orderTypeCounts { id name count orderStatusCounts { id name count } }
      issueTypeCounts { name count }
      issueCount
    }
  }
`);

const orderListVariables = ({ route }: Source) => ({
  page: 1,
  perPage: 10,
  productVariantId: (route.params?.data?.productVariantId || null) as string | null,
  orderBy: newestFirst,
  completed: false,
});

export const fetchOrders = query({
  property: 'orders',
  document: ordersDocument,
  variables: (source) => ({ ...orderListVariables(source), ...source.route.params?.defaultFilterValue }),
  pages: 'orders',
});

/** What has happened to an order that those who follow production want to see. */
export const produceEvents: OrderEvent[] = [
  'production_create',
  'reception_create',
  'delivering_reception_create',
  'arrived_reception_create',
  'shipment_create',
];

export const fetchOrdersFromProduce = query({
  property: 'orders',
  document: ordersDocument,
  variables: (source) => ({
    ...orderListVariables(source),
    events: produceEvents,
    orderTypeId: source.props.type?.id as string | undefined,
    orderStatusIds: source.props.type?.orderStatuses.map(({ id }: { id: string }) => id) as
      | string[]
      | undefined,
    ...source.route.params?.defaultFilterValue,
  }),
  pages: 'orders',
});

// Orders as options

const orderOptions = graphql(`
  query orderOptions(
    $page: Int, $perPage: Int, $orderBy: OrderOrder, $orderNumberCont: String, $orderTypeId: ID, $customerId: ID,
    $events: [OrderEvent!]
  ) {
    orders(
      page: $page, perPage: $perPage, orderBy: $orderBy, orderNumberCont: $orderNumberCont, orderTypeId: $orderTypeId,
      customerId: $customerId, events: $events
    ) {
      nodes { id orderNumber currencyUnitLabel { ...label } }
      pageInfo { ...pageInfo }
    }
  }
`);

/** Orders as options, with what the forms fill in when they take one. */
const orderOptionsForForms = graphql(`
  query orderOptionsForForms($page: Int, $perPage: Int, $orderBy: OrderOrder, $orderNumberCont: String) {
    orders(page: $page, perPage: $perPage, orderBy: $orderBy, orderNumberCont: $orderNumberCont) {
      nodes {
        id orderNumber variantCategory expectedDepositAmount purchaseDepositsAmount
        customer { id name }
        currencyUnitLabel { ...label }
        colorTagLabel { ...label }
        warehouseAttentions { id name }
        items {
          id quantity quantityUnitLabel { ...label }
          availableImages { ...attachmentSimple }
          productVariant {
            ...productVariant
            product { title }
            rawCloth { lossRate rawProductVariant { id name quantityUnitLabel { ...label } } }
          }
        }
      }
      pageInfo { ...pageInfo }
    }
  }
`);

const options = {
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  pages: 'orders',
  start: 'onDemand',
} as const;

export const fetchOrdersIndexSimple = query({
  property: 'ordersIndexSimple',
  document: orderOptions,
  ...options,
  // A list of one type finds nothing by the number of another's order.
  variables: ({ route, props }) => ({
    ...options.variables(),
    // What a customer has paid goes to none of another's.
    customerId: props.formParams?.customerId as string | undefined,
    orderTypeId: (route.params?.defaultFilterValue as { orderTypeId?: string } | undefined)?.orderTypeId,
    ...(props.listed as { orderTypeId?: string; events?: OrderEvent[] } | undefined),
  }),
});

export const fetchOrdersIndex = query({
  property: 'ordersIndex',
  document: orderOptionsForForms,
  ...options,
});

export const fetchOrdersIndexForCreateReception = query({
  property: 'ordersIndexForCreateReception',
  document: orderOptionsForForms,
  ...options,
});

/** The form keeps what was typed among the filters of its `initialData`. */
export const fetchOrdersIndexForCreateDeposit = query({
  property: 'ordersIndexForCreateDeposit',
  document: orderOptionsForForms,
  ...options,
  variables: ({ props }) => ({
    ...options.variables(),
    orderNumberCont: props.initialData?.filters?.orderId?.orderNumberCont as string | undefined,
  }),
});

// Counters

export const featchIssueCountOrderNum = query({
  property: 'issueCountOrderNum',
  document: graphql(`query issueCountOrderNum { ordersMeta(completed: false) { issueCount } }`),
});

// What an order can be and bear

export const fetchOrderTypes = query({
  document: graphql(`
    query orderTypes {
      orderTypes {
        id name productCategory showCompleted
        orderStatuses { id name isInit approvers { id name } noticers { id name } }
        optionalColumns { ...optionalColumn }
        depositRecipe { ...depositRecipe }
      }
    }
  `),
  fetchPolicy: 'cache-a-while',
});

export const fetchFactoryAttentionTags = tagOptions('factoryAttentionTags', 'factory_attention');
export const fetchWarehouseAttentionTags = tagOptions('warehouseAttentionTags', 'warehouse_attention');
export const fetchOrderTags = tagOptions('orderTags', 'order');
export const fetchCustomerTags = tagOptions('customerTags', 'customer');

// One order

export const orderOfRoute = ({ route }: Source) => ({ id: route.params?.data?.id as string | undefined });

export const fetchOrder = query({
  document: graphql(`query order($id: ID) { order(id: $id) { ...order } }`),
  variables: orderOfRoute,
});

/** What has happened to the order, and what was said about it. */
export const fetchOrderActivities = query({
  property: 'orderActivities',
  document: graphql(`query orderActivities($id: ID) { order(id: $id) { id activities { ...activity } } }`),
  variables: orderOfRoute,
});

/** How the prices of its lines have changed. */
export const fetchOrderPriceChanges = query({
  property: 'orderPriceChanges',
  document: graphql(`
    query orderPriceChanges($id: ID) { order(id: $id) { id priceChanges { ...orderItemPriceChange } } }
  `),
  variables: orderOfRoute,
});

/** An order for those who approve it, with what is received for it. */
export const fetchOrderForAuditing = query({
  property: 'order',
  document: graphql(`
    query orderForAuditing($id: ID, $orderNumber: String) {
      order(id: $id, orderNumber: $orderNumber) { ...order }
      receptionsMeta(orderId: $id, noRawClothsReception: true) {
        totalExpectedBatchCount totalQuantityLength totalQuantityWeight totalQuantityPiece
        totalRemainBatchCount totalRemainQuantityLength totalRemainQuantityWeight totalRemainQuantityPiece
      }
    }
  `),
  variables: orderOfRoute,
});

/** How sound the order's rolls are, without the raw cloth that waits for it. */
export const fetchOrderBatchCloths = query({
  document: graphql(`
    query orderBatchCloths($id: ID, $page: Int, $perPage: Int, $orderBy: BatchClothOrder) {
      order(id: $id) {
        id
        batchCloths(page: $page, perPage: $perPage, orderBy: $orderBy, variantCategory: finished) {
          nodes { ...baseBatchCloth defects { id name } }
          pageInfo { ...pageInfo }
          totalBalanceLength totalBalanceWeight defectiveTotalBalanceLength defectsCount inStoreCount shippedCount
        }
      }
    }
  `),
  variables: (source) => ({ ...orderOfRoute(source), page: 1, perPage: 30, orderBy: newestFirst }),
  pages: 'order.batchCloths',
});

// Changes

/** An `error` beside the new order is a notice: it waits for approval. */
export const createOrder = mutation('createOrder', 'order { id orderNumber } error { ...error }');

/** The server splits what was typed into several orders; their lines tell what it has made. */
export const batchCreateOrders = mutation(
  'batchCreateOrders',
  'orders { id orderNumber items { id productVariant { id } } } errors { ...error }',
);

export const updateOrder = mutation('updateOrder');

export const deleteOrder = mutation('deleteOrder');

export const passOrderStatus = mutation('passOrderStatus');

export const updateSubStatusHistories = mutation('updateSubStatusHistories');

export const followOrder = mutation('followOrder');

export const unfollowOrder = mutation('unfollowOrder');

export const createShipmentFromOrderAuto = mutation('createShipmentFromOrderAuto', 'error { ...error }');

export const updateOrderStatusTransition = mutation('updateOrderStatusTransition');

export const createDepositRecipe = mutation('createDepositRecipe');

export const updateDepositRecipe = mutation('updateDepositRecipe');

// Its rolls. A parent roll would count what lies in it a second time.

const rollsOfOrder = ({ route }: Source) => {
  const orderId = orderIdOf(route);
  return orderId ? { page: 1, perPage: 30, orderBy: newestFirst, orderId } : undefined;
};

export const fetchFinishedBatchClothsForOrder = query({
  property: 'finishedBatchCloths',
  document: graphql(`
    query finishedBatchClothsForOrder($page: Int, $perPage: Int, $orderBy: BatchClothOrder, $orderId: ID) {
      batchCloths(
        page: $page, perPage: $perPage, orderBy: $orderBy, orderId: $orderId, variantCategory: finished,
        excludeParent: true
      ) {
        nodes { ...baseBatchCloth defects { id name } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: rollsOfOrder,
  fetchPolicy: 'cache-and-network',
  pages: 'batchCloths',
});

/** Raw cloth that was bought or woven for the order. */
export const fetchRawBatchClothsForOrder = query({
  property: 'rawBatchCloths',
  document: graphql(`
    query rawBatchClothsForOrder($page: Int, $perPage: Int, $orderBy: BatchClothOrder, $orderId: ID) {
      batchCloths(
        page: $page, perPage: $perPage, orderBy: $orderBy, rawClothOrderId: $orderId, excludeParent: true
      ) {
        nodes { ...rawBatchClothCard }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: rollsOfOrder,
  fetchPolicy: 'cache-and-network',
  pages: 'batchCloths',
});
