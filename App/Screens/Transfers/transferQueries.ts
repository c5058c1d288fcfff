/*
 * Holds the fragments, queries and mutations by which the transfers are read and changed. The list
 * reads slim cards page by page, the detail query reads one transfer with its full lines, and the
 * recommended rolls are fetched on demand for a single line. Components receive them through
 * `withData` or `useData`.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

// Goods on their way from one warehouse to another.

export const transferShipmentItemFragment = graphql(`
  fragment transferShipmentItem on TransferShipmentItem {
    id quantity batchQuantity balanceQuantity batchCount expectedBatchCount totalLabelQuantitiesWithUnit
    quantityUnitLabel { ...label }
    images { ...attachmentSimple }
    customValues { value customAttr { id name } }
    productVariant { ...productVariant }
  }
`);

/**
 * The lines carry no roll counts here, so a card cannot tell how far the picking has come; that
 * needs the fuller line fragment.
 */
export const transferShipmentCardFragment = graphql(`
  fragment transferShipmentCard on TransferShipment {
    id number createdAt
    statusLabel { ...label }
    creator { id name }
    images { ...attachmentSimple }
    fromWarehouse { id name }
    toWarehouse { id name }
    items {
      id quantity balanceQuantity
      quantityUnitLabel { ...label }
      productVariant { id name title variantCode }
    }
  }
`);

/**
 * The counts for the tabs travel in the same request as the rows.
 */
export const fetchTransferShipments = query({
  property: 'transferShipments',
  document: graphql(`
    query transferShipments {
      transferShipments @narrowed {
        nodes { ...transferShipmentCard }
        pageInfo { ...pageInfo }
      }
      transferShipmentsMeta @narrowed { totalCount pickingCount shippedCount deliveredCount }
    }
  `),
  // Begins with the first ten, newest first. Under 'cache-and-network', rows already cached are
  // shown while the server is asked again.
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  fetchPolicy: 'cache-and-network',
  pages: 'transferShipments',
});

/**
 * `Transfer` and `TransferLine` are derived from this selection, so a field taken out here is also
 * gone from the types that the cards and actions work with.
 */
export const fetchTransferShipment = query({
  document: graphql(`
    query transferShipment($id: ID!) {
      transferShipment(id: $id) {
        id number status colorTag note logisticsNumber createdAt
        statusLabel { ...label }
        creator { id name }
        images { ...attachmentSimple }
        fromWarehouse { id name }
        toWarehouse { id name }
        noticers { id name }
        warehouseAttentions { id name }
        logisticsCompany { id name }
        activities { ...activity }
        items {
          ...transferShipmentItem
          batchCloths { id unifieldLabelUnitLabel { ...label } }
        }
      }
    }
  `),
  // Whoever opens the detail has to pass the id inside `data`, as in { data: { id } }.
  variables: ({ route }) => ({ id: route.params?.data?.id as string | undefined }),
  fetchPolicy: 'cache-and-network',
});

/** The rolls that would do for a line. */
export const fetchRecommendedRolls = query({
  property: 'recommendedRolls',
  document: graphql(`
    query recommendedRolls($id: ID!) {
      transferShipmentItem(id: $id) { id recommendBatchCloths { ...baseBatchCloth } }
    }
  `),
  start: 'onDemand',
});

export const createTransferShipment = mutation('createTransferShipment');

export const updateTransferShipment = mutation('updateTransferShipment');

/**
 * Serves refusing, approving and receiving, which are told apart by `action` in the input;
 * shipping has a mutation of its own.
 */
export const updateTransferShipmentStatus = mutation('updateTransferShipmentStatus');

export const shipTransferShipment = mutation('shipTransferShipment');

export const batchCreateTransferShipmentItem = mutation('batchCreateTransferShipmentItem');

export const deleteTransferShipmentItem = mutation('deleteTransferShipmentItem', 'id');
