import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';

// Goods on their way from one warehouse to another.

const ofRoute = ({ route }: Source) => ({ id: route.params?.data?.id as string | undefined });

export const transferShipmentItemFragment = graphql(`
  fragment transferShipmentItem on TransferShipmentItem {
    id quantity batchQuantity balanceQuantity batchCount expectedBatchCount totalLabelQuantitiesWithUnit
    quantityUnitLabel { ...label }
    images { ...attachmentSimple }
    customValues { value customAttr { id name } }
    productVariant { ...productVariant }
  }
`);

export const fetchTransferShipment = query({
  property: 'transferShipment',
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
          recommendBatchCloths { ...baseBatchCloth }
        }
      }
    }
  `),
  variables: ofRoute,
  fetchPolicy: 'cache-and-network',
});

export const fetchTransferShipmentItem = query({
  property: 'transferShipmentItem',
  document: graphql(`
    query transferShipmentItem($id: ID!) {
      transferShipmentItem(id: $id) {
        ...transferShipmentItem
        shipment { id fromWarehouse { id defaultPosition { id } firstPosition { id } } }
      }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.product?.id as string | undefined }),
  fetchPolicy: 'network-only',
});

export const fetchTransferShipmentForBatchPicking = query({
  property: 'transferShipmentForBatchPicking',
  document: graphql(`
    query transferShipmentForBatchPicking($id: ID!) {
      transferShipment(id: $id) { id totalLabelQuantitiesWithUnit shippedCount }
    }
  `),
  variables: ofRoute,
  fetchPolicy: 'network-only',
});

/** The line whose tab is open. */
export const fetchTransferShipmentItemForBatchPicking = query({
  property: 'transferShipmentItemForBatchPicking',
  document: graphql(`
    query transferShipmentItemForBatchPicking($id: ID!) {
      transferShipmentItem(id: $id) { id batchCount totalLabelQuantitiesWithUnit productVariant { id } }
    }
  `),
  variables: ({ route: { params = {} } }) => {
    const index: number = params.selectIndex ?? 0;
    return { id: (params.tabs?.[index]?.id ?? params.items?.[index]?.id) as string | undefined };
  },
  fetchPolicy: 'network-only',
});

export const updateTransferShipment = mutation({
  property: 'updateTransferShipment',
  document: graphql(`
    mutation updateTransferShipment($input: UpdateTransferShipmentInput!) {
      updateTransferShipment(input: $input) { success }
    }
  `),
});

export const updateTransferShipmentStatus = mutation({
  property: 'updateTransferShipmentStatus',
  document: graphql(`
    mutation updateTransferShipmentStatus($input: UpdateTransferShipmentStatusInput!) {
      updateTransferShipmentStatus(input: $input) { success }
    }
  `),
});

export const shipTransferShipment = mutation({
  property: 'shipTransferShipment',
  document: graphql(
    `mutation shipTransferShipment($input: IdInput!) { shipTransferShipment(input: $input) { success } }`,
  ),
});

export const batchCreateTransferShipmentItem = mutation({
  property: 'batchCreateTransferShipmentItem',
  document: graphql(`
    mutation batchCreateTransferShipmentItem($input: BatchCreateTransferShipmentItemInput!) {
      batchCreateTransferShipmentItem(input: $input) { success }
    }
  `),
});

export const deleteTransferShipment = mutation({
  property: 'deleteTransferShipment',
  document: graphql(
    `mutation deleteTransferShipment($input: IdInput!) { deleteTransferShipment(input: $input) { success } }`,
  ),
});
