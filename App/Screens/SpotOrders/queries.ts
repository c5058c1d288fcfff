/*
 * Defines the mutation that deletes an item of a transfer shipment and returns just `success`.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

export const deleteTransferShipmentItem = mutation({
  property: 'deleteTransferShipmentItem',
  document: graphql(
    `mutation deleteTransferShipmentItem($input: IdInput!) { deleteTransferShipmentItem(input: $input) { success } }`,
  ),
});
