import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';
import { permission } from '@/Data/settingQueries';
import { newestFirst } from '@/Data/variables';

const shipmentsDocument = graphql(`
  query rawClothsShipments {
    rawClothsShipments @narrowed {
      nodes { ...factoryShipmentCard }
      pageInfo { ...pageInfo }
    }
    rawClothsShipmentsMeta @narrowed { pickingCount readyToShipCount shippedCount deliveredCount }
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

/** How much factories were sent for an order, of whatever goods. */
export const fetchSentForOrder = query({
  property: 'sentForOrder',
  document: graphql(`
    query sentForOrder($orderId: ID) {
      rawClothsShipments(orderId: $orderId, perPage: 200) {
        nodes {
          id status
          items { id quantity quantityUnitLabel { ...label } productVariant { id product { ...soldProduct } } }
        }
      }
    }
  `),
  start: 'onDemand',
});

/** The shipment of the route, and what its rolls come to. */
export const fetchRawClothsShipment = query({
  property: 'rawClothsShipment',
  document: graphql(`
    query rawClothsShipment($id: ID!) {
      rawClothsShipment(id: $id) { ...rawClothsShipment }
      batchClothsMeta(rawClothsShipmentId: $id) @guess { counts }
      batchCloths(rawClothsShipmentId: $id, perPage: 1) @guess { totalBalanceQuantitySummary { format } }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.data?.id }),
  fetchPolicy: 'cache-and-network',
});

/** What factories have signed for by now: of a transfer, or of each line of a shipment. */
export const fetchTransferSigned = query({
  property: 'transferSigned',
  document: graphql(`
    query transferSigned($id: ID) {
      rawClothsTransfer(id: $id) { id status receivedQuantity receivedBatchCount }
    }
  `),
  start: 'onDemand',
});
export const fetchShipmentSigned = query({
  property: 'shipmentSigned',
  document: graphql(`
    query shipmentSigned($id: ID!) {
      rawClothsShipment(id: $id) { id items { id status receivedQuantity receivedBatchCount } }
    }
  `),
  start: 'onDemand',
});

/** Whether the signed-in staff member may see what the goods sent to factories cost. */
export const rawClothsShipmentPermission = permission('rawClothsShipmentPermission', 'RawClothsShipment');

/**
 * Transfers between factories: their own list opens with those on their way. For a plan, and for who pays the factories, those
 * that have arrived count, too.
 */
export const fetchRawClothsTransfers = query({
  document: graphql(`
    query rawClothsTransfers {
      rawClothsTransfers @narrowed {
        nodes { ...rawClothsTransfer }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ route }) => {
    const productionId: string | undefined = route.params?.data?.id;
    return {
      page: 1,
      perPage: 10,
      orderBy: newestFirst,
      productionId,
      status: !productionId && route.name === 'RawClothsTransferList' ? ('shipped' as const) : null,
      ...route.params?.rawClothsTransfersDefaultFilterValue,
    };
  },
  fetchPolicy: 'cache-and-network',
  pages: 'rawClothsTransfers',
});
