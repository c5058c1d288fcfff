import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

const shipmentsDocument = graphql(`
  query rawClothsShipments(
    $page: Int, $perPage: Int, $orderBy: OrderBy, $status: RawClothsShipmentStatus,
    $variantCategory: ProductVariantCategory, $orderId: ID, $orderNumberCont: String, $creatorId: ID, $factoryId: ID,
    $tagIds: [ID!], $productVariantId: ID, $rawClothNameCont: String, $factoryNumberCont: String, $startDate: Date,
    $endDate: Date
  ) {
    rawClothsShipments(
      page: $page, perPage: $perPage, orderBy: $orderBy, status: $status, variantCategory: $variantCategory,
      orderId: $orderId, orderNumberCont: $orderNumberCont, creatorId: $creatorId, factoryId: $factoryId,
      tagIds: $tagIds, productVariantId: $productVariantId, rawClothNameCont: $rawClothNameCont,
      factoryNumberCont: $factoryNumberCont, startDate: $startDate, endDate: $endDate
    ) {
      nodes { ...factoryShipmentCard }
      pageInfo { ...pageInfo }
    }
  }
`);

export const fetchRawClothsShipments = query({
  property: 'rawClothsShipments',
  document: shipmentsDocument,
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    status: 'picking' as const,
    orderBy: newestFirst,
    variantCategory: 'finished' as const,
    ...route.params?.defaultFilterValue,
    ...route.params?.addParams,
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'rawClothsShipments',
});

/** What was sent to factories for the order that the route shows. */
const ofOrder = <const P extends string>(property: P, variantCategory: ProductVariantCategory) =>
  query({
    property,
    document: shipmentsDocument,
    variables: ({ route }) => {
      const orderId: string | undefined = route.params?.data?.id;
      return orderId ? { page: 1, perPage: 10, orderBy: newestFirst, orderId, variantCategory } : undefined;
    },
    fetchPolicy: 'cache-and-network',
    pages: 'rawClothsShipments',
  });

export const fetchFinishedRawClothsShipmentsByOrderId = ofOrder('finishedRawClothsShipments', 'finished');
export const fetchIntermediaryRawClothsShipmentsByOrderId = ofOrder(
  'intermediaryRawClothsShipments',
  'intermediary',
);
export const fetchRawRawClothsShipmentsByOrderId = ofOrder('rawRawClothsShipments', 'raw');
export const fetchMaterialRawClothsShipmentsByOrderId = ofOrder('materialRawClothsShipments', 'material');

export const deleteRawClothsShipment = mutation({
  property: 'deleteRawClothsShipment',
  document: graphql(
    `mutation deleteRawClothsShipment($input: IdInput!) { deleteRawClothsShipment(input: $input) { success } }`,
  ),
});

export const deleteRawClothsTransfer = mutation({
  property: 'deleteRawClothsTransfer',
  document: graphql(
    `mutation deleteRawClothsTransfer($input: IdInput!) { deleteRawClothsTransfer(input: $input) { success } }`,
  ),
});
