import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { newestFirst, orderIdOf } from '@/Data/variables';

export const fetchAllLogisticsCompanies = query({
  property: 'logisticsCompanies',
  document: graphql(`
    query logisticsCompanies($page: Int, $perPage: Int, $pyNameCont: String) {
      logisticsCompanies(page: $page, perPage: $perPage, pyNameCont: $pyNameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
  fetchPolicy: 'network-only',
  pages: 'logisticsCompanies',
  start: 'onDemand',
});

const shipmentsDocument = graphql(`
  query shipments(
    $page: Int, $perPage: Int, $orderBy: OrderBy, $status: ShipmentStatus, $statuses: [ShipmentStatus!],
    $numberCont: String, $customerId: ID, $orderId: ID, $warehouseId: ID, $productVariantId: ID,
    $shippedStartDate: Date, $shippedEndDate: Date
  ) {
    shipments(
      page: $page, perPage: $perPage, orderBy: $orderBy, status: $status, statuses: $statuses, numberCont: $numberCont,
      customerId: $customerId, orderId: $orderId, warehouseId: $warehouseId, productVariantId: $productVariantId,
      shippedStartDate: $shippedStartDate, shippedEndDate: $shippedEndDate
    ) {
      nodes { ...shipmentCard }
      pageInfo { ...pageInfo }
      totalCount totalShippedQuantityLength totalShippedQuantityWeight
    }
  }
`);

const shipmentListVariables = ({ route }: Source) => ({
  page: 1,
  perPage: 10,
  productVariantId: (route.params?.data?.productVariantId ?? null) as string | null,
  orderBy: newestFirst,
  status: 'pending' as const,
  ...route.params?.defaultFilterValue,
});

export const fetchShipments = query({
  property: 'shipments',
  document: shipmentsDocument,
  variables: shipmentListVariables,
  fetchPolicy: 'cache-and-network',
  pages: 'shipments',
});

/** For pickers, which search by number. */
export const fetchShipmentsIndex = query({
  property: 'shipmentsIndex',
  document: graphql(`
    query shipmentsIndex($page: Int, $perPage: Int, $orderBy: OrderBy, $numberCont: String) {
      shipments(page: $page, perPage: $perPage, orderBy: $orderBy, numberCont: $numberCont) {
        nodes { id number }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  fetchPolicy: 'network-only',
  pages: 'shipments',
  start: 'onDemand',
});

/** Those of the customer, within the period of the dashboard from which the customer was opened. */
export const fetchShipmentsForCustomerDetail = query({
  property: 'shipments',
  document: shipmentsDocument,
  variables: (source) => ({
    customerId: source.props.customerId as string | undefined,
    ...shipmentListVariables(source),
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
    return orderId ? { page: 1, perPage: 10, orderBy: newestFirst, orderId } : undefined;
  },
  fetchPolicy: 'cache-and-network',
  pages: 'shipments',
});

/** The lines in which the variant of the route was shipped. */
export const fetchShipmentItems = query({
  property: 'shipmentItems',
  document: graphql(`
    query shipmentItems($page: Int, $perPage: Int, $orderBy: OrderBy, $productVariantId: ID) {
      shipmentItems(page: $page, perPage: $perPage, orderBy: $orderBy, productVariantId: $productVariantId) {
        nodes { ...shipmentItemRecord }
        pageInfo { ...pageInfo }
        totalQuantityLength totalQuantityWeight
      }
    }
  `),
  variables: ({ route }) => {
    const productVariantId: string | undefined = route.params?.data?.productVariantId;
    return productVariantId ? { page: 1, perPage: 10, orderBy: newestFirst, productVariantId } : undefined;
  },
  fetchPolicy: 'network-only',
  pages: 'shipmentItems',
});

export const deleteShipment = mutation({
  property: 'deleteShipment',
  document: graphql(
    `mutation deleteShipment($input: IdInput!) { deleteShipment(input: $input) { success } }`,
  ),
});

export const deleteShipmentItem = mutation({
  property: 'deleteShipmentItem',
  document: graphql(
    `mutation deleteShipmentItem($input: IdInput!) { deleteShipmentItem(input: $input) { success } }`,
  ),
});
