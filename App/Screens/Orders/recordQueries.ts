/*
 * Asks for what is attached to the order that the route carries: first a count for each kind of
 * record, then productions, receptions, strike-offs and finance, each by a query of its own. The
 * order's id comes from `orderOfRoute` in all of them, and only the counts need something from the
 * props as well. The queries for the records themselves use `cache-and-network`, so an answer held
 * from before can be shown while a fresh one is fetched.
 */
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';
import { orderOfRoute } from './queries';

// The records that hang on the order of the route, beside those that their own areas list by order.

/** How many there are of each kind. */
export const fetchOrderRecordCounts = query({
  property: 'orderRecordCounts',
  document: graphql(`
    query orderRecordCounts($id: ID!, $orderNumber: String!) {
      order(id: $id) {
        id
        productions { id }
        receptions { id }
        strikeOffs { id }
      }
      finishedBatchCloths: batchCloths(
        perPage: 1, orderId: $id, variantCategory: finished, excludeParent: true
      ) { pageInfo { totalCount } }
      shipments(perPage: 1, orderId: $id) { pageInfo { totalCount } }
      refunds(perPage: 1, orderNumber: $orderNumber) { pageInfo { totalCount } }
      rawBatchCloths: batchCloths(perPage: 1, rawClothOrderId: $id, excludeParent: true) {
        pageInfo { totalCount }
      }
      finishedPurchases: rawClothsReceptions(perPage: 1, orderId: $id, variantCategory: finished) {
        pageInfo { totalCount }
      }
      intermediaryPurchases: rawClothsReceptions(perPage: 1, orderId: $id, variantCategory: intermediary) {
        pageInfo { totalCount }
      }
      rawPurchases: rawClothsReceptions(perPage: 1, orderId: $id, variantCategory: raw) {
        pageInfo { totalCount }
      }
      materialPurchases: rawClothsReceptions(perPage: 1, orderId: $id, variantCategory: material) {
        pageInfo { totalCount }
      }
      finishedFactoryShipments: rawClothsShipments(perPage: 1, orderId: $id, variantCategory: finished) {
        pageInfo { totalCount }
      }
      intermediaryFactoryShipments: rawClothsShipments(
        perPage: 1, orderId: $id, variantCategory: intermediary
      ) { pageInfo { totalCount } }
      rawFactoryShipments: rawClothsShipments(perPage: 1, orderId: $id, variantCategory: raw) {
        pageInfo { totalCount }
      }
      materialFactoryShipments: rawClothsShipments(perPage: 1, orderId: $id, variantCategory: material) {
        pageInfo { totalCount }
      }
    }
  `),
  // Refunds are filtered by the order's number while the other kinds go by its id, so whoever uses
  // this query has to pass `orderNumber` as a prop. The document declares it as `String!`: without
  // it the whole request is refused, not just the refunds. Paged kinds ask for one record a page
  // and read `totalCount`, which doesn't depend on the page size; productions, receptions and
  // strike-offs come as bare ids to be counted.
  variables: (source) => ({ ...orderOfRoute(source), orderNumber: source.props.orderNumber as string }),
});

/**
 * `$id` is required here, though `orderOfRoute` may give undefined: the route must carry
 * `data.id`.
 */
export const fetchOrderProductions = query({
  property: 'orderProductions',
  document: graphql(`
    query orderProductions($id: ID!) { order(id: $id) { id productions { ...productionCard } } }
  `),
  variables: orderOfRoute,
  fetchPolicy: 'cache-and-network',
});

/**
 * Receptions come nested in the order and all at once, as neither page variables nor `pages` are
 * given.
 */
export const fetchOrderReceptions = query({
  property: 'orderReceptions',
  document: graphql(
    `query orderReceptions($id: ID!) { order(id: $id) { id receptions { ...receptionCard } } }`,
  ),
  variables: orderOfRoute,
  fetchPolicy: 'cache-and-network',
});

/**
 * The answer has the order on top, so the records are read from `order.strikeOffs`, under a
 * property of their own beside other queries on the same order.
 */
export const fetchOrderStrikeOffs = query({
  property: 'orderStrikeOffs',
  document: graphql(
    `query orderStrikeOffs($id: ID!) { order(id: $id) { id strikeOffs { ...strikeOffCard } } }`,
  ),
  variables: orderOfRoute,
  fetchPolicy: 'cache-and-network',
});

/** What was charged and paid for the order. */
export const fetchOrderFinance = query({
  property: 'orderFinance',
  document: graphql(`query orderFinanceRecords($id: ID!) { order(id: $id) { ...orderFinance } }`),
  variables: orderOfRoute,
  fetchPolicy: 'cache-and-network',
});
