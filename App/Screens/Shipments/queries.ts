/*
 * Declares the list queries for shipments: by status, customer, order and dye vat, as picker
 * options, and a check before merging. Each definition pairs a GraphQL document with a function
 * that derives its first variables, in some cases from the route and props of the screen. Where
 * pages is set, it names the field in the answer that holds nodes and pageInfo. The lists that
 * screens open with use cache-and-network, so cached rows can show while fresh ones load; pickers
 * and the merge check are marked onDemand instead.
 */
import type { ShipmentStatus } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query, type Source } from '@/Data/query';
import { newestFirst, orderIdOf } from '@/Data/variables';
import { openingTab } from './shipmentTabs';

export const fetchAllLogisticsCompanies = query({
  document: graphql(`
    query logisticsCompanies($page: Int, $perPage: Int, $pyNameCont: String) {
      logisticsCompanies(page: $page, perPage: $perPage, pyNameCont: $pyNameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // pyNameCont is declared in the document but left out here, so the first page is not narrowed by
  // name.
  variables: () => ({ page: 1, perPage: 20 }),
  pages: 'logisticsCompanies',
  start: 'onDemand',
});

/**
 * Shared by three queries below, which differ only in the variables they send. A field added here
 * is therefore fetched for the list by status, by customer and by order alike.
 */
const shipmentsDocument = graphql(`
  query shipments {
    shipments @narrowed {
      nodes { ...shipmentCard }
      pageInfo { ...pageInfo }
      totalCount totalShippedQuantityLength totalShippedQuantityWeight
    }
  }
`);

/**
 * The filter of the route is spread last, so it wins over the values above it: with the status
 * argument 'pending' and a defaultFilterValue of { status: 'shipped' }, the list asks for
 * 'shipped'. A key that is present but undefined overwrites too.
 */
const shipmentListVariables = ({ route }: Source, status: ShipmentStatus | null) => ({
  page: 1,
  perPage: 10,
  productVariantId: (route.params?.data?.productVariantId ?? null) as string | null,
  orderBy: newestFirst,
  status,
  ...route.params?.defaultFilterValue,
});

export const fetchShipments = query({
  property: 'shipments',
  document: shipmentsDocument,
  // Pending is only the starting status; a route that brings its own status replaces it.
  variables: (source) => shipmentListVariables(source, 'pending'),
  fetchPolicy: 'cache-and-network',
  pages: 'shipments',
});

/**
 * Selects far less than the shipment card, as an option needs little more than number, customer
 * and currency. It filters by a list of statuses, where the main list passes a single status.
 */
const indexDocument = graphql(`
  query shipmentsIndex(
    $page: Int, $perPage: Int, $orderBy: ShipmentOrder, $numberCont: String, $statuses: [ShipmentStatus!]
  ) {
    shipments(page: $page, perPage: $perPage, orderBy: $orderBy, numberCont: $numberCont, statuses: $statuses) {
      nodes { id number exchangeRate customerName customer { id name } currencyUnitLabel { ...label } }
      pageInfo { ...pageInfo }
    }
  }
`);

/**
 * Builds both picker queries from one document. Without an argument statuses stays undefined and
 * no status is asked for.
 */
const index = (statuses?: ShipmentStatus[]) =>
  query({
    property: 'shipmentsIndex',
    document: indexDocument,
    // numberCont is absent until somebody searches, so the picker begins with the ten newest.
    variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst, statuses }),
    pages: 'shipments',
    start: 'onDemand',
  });

/** Shipments as options of pickers, which search by number. */
export const fetchShipmentsIndex = index();
/** The same, but only those whose goods a customer can send back. */
export const fetchShippedShipmentsIndex = index(['shipped', 'delivered']);

/** All shipments of a customer, within the period of the dashboard from which he was opened. */
export const fetchShipmentsForCustomerDetail = query({
  property: 'shipments',
  document: shipmentsDocument,
  // Order matters here. customerId stands before the spread, so a customerId in the filter of the
  // route would replace it; the two dates stand after it and win even when they are null.
  variables: (source) => ({
    customerId: source.props.customerId as string | undefined,
    ...shipmentListVariables(source, null),
    shippedStartDate: (source.route.params?.startDateDashboardWarehouse ?? null) as string | null,
    shippedEndDate: (source.route.params?.endDateDashboardWarehouse ?? null) as string | null,
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'shipments',
});

/** All shipments of the order that the route shows. */
export const fetchShipmentsByOrderId = query({
  property: 'shipments',
  document: shipmentsDocument,
  variables: ({ route }) => {
    const orderId = orderIdOf(route);
    // Without an order there are no variables at all, rather than a request that names no order to
    // narrow by.
    return orderId ? { page: 1, perPage: 10, orderBy: newestFirst, orderId } : undefined;
  },
  fetchPolicy: 'cache-and-network',
  pages: 'shipments',
});

/** The shipments of one customer in one status, with their lines. */
export const fetchShipmentsWithDetailedInfo = query({
  document: graphql(`
    query shipmentsWithDetailedInfo(
      $page: Int, $perPage: Int, $orderBy: ShipmentOrder, $status: ShipmentStatus, $customerId: ID!
    ) {
      shipments(page: $page, perPage: $perPage, orderBy: $orderBy, status: $status, customerId: $customerId) {
        nodes { ...shipment items { ...shipmentItem shipment { id number } } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The document requires customerId, which is undefined here unless defaultFilterValue carries
  // it. The same filter is where a status comes from, as none is set here.
  variables: ({ route }) => ({
    page: 1,
    perPage: 100,
    orderBy: newestFirst,
    customerId: undefined as string | undefined,
    ...route.params?.defaultFilterValue,
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'shipments',
});

/** What has left, by dye vat. */
export const fetchShipmentDyeVats = query({
  document: graphql(`
    query shipmentDyeVats {
      shipmentDyeVats @narrowed {
        nodes {
          id vatNum batchCount quantity
          quantityUnitLabel { ...label }
          shipmentItem {
            id
            productVariant { ...productVariant }
            shipment { ...shipmentCard orderedAt }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10 }),
  fetchPolicy: 'cache-and-network',
  pages: 'shipmentDyeVats',
});

/** Shipments of each customer in one status. */
export const fetchCustomerShipments = query({
  document: graphql(`
    query customerShipments($page: Int, $perPage: Int, $status: ShipmentStatus, $customerId: ID) {
      customerShipments(page: $page, perPage: $perPage, status: $status, customerId: $customerId) {
        nodes {
          id
          customer { id name }
          statusLabel { ...label }
          quantityUnitLabel { ...label }
          shipments {
            id number totalMergedQuantities createdAt
            quantityUnitLabel { ...label }
            creator { id name }
            images { ...attachmentSimple }
            productVariant { id images { ...attachmentSimple } }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // A defaultTabActiveIndex of 4 opens on 'shipped'. An index of 0 or none falls through to
  // 'pending', unless defaultActiveIndex is nonzero, which gives null and so every status.
  variables: ({ route }) => ({ page: 1, perPage: 10, status: openingTab(route.params) }),
  fetchPolicy: 'cache-and-network',
  pages: 'customerShipments',
});

/** Refuses with what speaks against a merger; whoever knows better may merge all the same. */
export const shipmentMergeCheck = query({
  document: graphql(
    `query shipmentMergeCheck($shipmentIds: [ID!]!) { shipmentMergeCheck(shipmentIds: $shipmentIds) @guess { __typename } }`,
  ),
  start: 'onDemand',
});
