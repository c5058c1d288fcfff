/*
 * Declares the queries that `targets.ts` asks before it opens a screen. `property` is the name
 * under which a target finds its query, as in `packageJustId.ask({ id })`, and equals the
 * operation name in the document, by which the tests count requests. They run on demand, because
 * which one is needed depends on the code. Where a query takes `deleted`, the targets pass false.
 */
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

// Whether what a code names exists. Each asks for no more than the record's id.

export const fetchShipmentJustId = query({
  property: 'shipmentJustId',
  document: graphql(
    `query shipmentJustId($id: ID!, $deleted: Boolean) { shipment(id: $id, deleted: $deleted) { id } }`,
  ),
  start: 'onDemand',
});

export const fetchSpotOrderShipmentJustId = query({
  property: 'spotOrderShipmentJustId',
  document: graphql(`query spotOrderShipmentJustId($id: ID!) { spotOrderShipment(id: $id) { id } }`),
  start: 'onDemand',
});

/**
 * The status is needed as well, since it decides which screen shows the reception.
 */
export const fetchReceptionJustId = query({
  property: 'receptionJustId',
  document: graphql(
    `query receptionJustId($id: ID!, $deleted: Boolean) { reception(id: $id, deleted: $deleted) { id status } }`,
  ),
  start: 'onDemand',
});

export const fetchRefundJustId = query({
  property: 'refundJustId',
  document: graphql(`query refundJustId($id: ID!) { refund(id: $id) { id } }`),
  start: 'onDemand',
});

export const fetchPurchaseRefundJustId = query({
  property: 'purchaseRefundJustId',
  document: graphql(`query purchaseRefundJustId($id: ID!) { purchaseRefund(id: $id) { id } }`),
  start: 'onDemand',
});

export const fetchPreorderJustId = query({
  property: 'preorderJustId',
  document: graphql(`query preorderJustId($id: ID!) { preorder(id: $id) { id } }`),
  start: 'onDemand',
});

export const fetchProductionJustId = query({
  property: 'productionJustId',
  document: graphql(
    `query productionJustId($id: ID!, $deleted: Boolean) { production(id: $id, deleted: $deleted) { id sn } }`,
  ),
  start: 'onDemand',
});

export const fetchProductJustId = query({
  property: 'productJustId',
  document: graphql(`query productJustId($id: ID) { product(id: $id) { id } }`),
  start: 'onDemand',
});

/**
 * Asked before `productJustId` for the same id, because both kinds of label say `Product`.
 */
export const fetchProductVariantJustId = query({
  property: 'productVariantJustId',
  document: graphql(`query productVariantJustId($id: ID) { productVariant(id: $id) { id } }`),
  start: 'onDemand',
});

/**
 * Rolls are looked up by the printed code, which is also what their screen gets; the id in the
 * answer only proves that there is one.
 */
export const fetchClothJustId = query({
  property: 'clothJustId',
  document: graphql(
    `query clothJustId($code: ID, $deleted: Boolean) { batchCloth(code: $code, deleted: $deleted) { id } }`,
  ),
  start: 'onDemand',
});

/**
 * The answer lies under `packageDetail`, unlike the others, whose field is named after the record.
 */
export const fetchPackageJustId = query({
  property: 'packageJustId',
  document: graphql(`query packageJustId($id: ID!) { packageDetail(id: $id) { id } }`),
  start: 'onDemand',
});

/**
 * The name is fetched too, because the next screen is given it along with the id.
 */
export const fetchStockPositionJustId = query({
  property: 'stockPositionJustId',
  document: graphql(`query stockPositionJustId($id: ID!) { stockPosition(id: $id) { id name } }`),
  start: 'onDemand',
});
