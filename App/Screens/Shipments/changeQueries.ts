import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

// A shipment on its way from approval to receipt, and its lines.

export const updateShipmentStatus = mutation({
  property: 'updateShipmentStatus',
  document: graphql(`
    mutation updateShipmentStatus($input: UpdateShipmentStatusInput!) {
      updateShipmentStatus(input: $input) { success }
    }
  `),
});

/** Of the shipments named, or of all that a customer has in one status. */
export const batchUpdateShipmentsStatus = mutation({
  property: 'batchUpdateShipmentsStatus',
  document: graphql(`
    mutation batchUpdateShipmentsStatus($input: BatchUpdateShipmentsStatusInput!) {
      batchUpdateShipmentsStatus(input: $input) { success }
    }
  `),
});

export const updateShipmentItemStatus = mutation({
  property: 'updateShipmentItemStatus',
  document: graphql(`
    mutation updateShipmentItemStatus($input: UpdateShipmentItemStatusInput!) {
      updateShipmentItemStatus(input: $input) { success }
    }
  `),
});

export const backToPickingShipment = mutation({
  property: 'backToPickingShipment',
  document: graphql(
    `mutation backToPickingShipment($input: IdInput!) { backToPickingShipment(input: $input) { success } }`,
  ),
});

export const directShipShipment = mutation({
  property: 'directShipShipment',
  document: graphql(
    `mutation directShipShipment($input: IdInput!) { directShipShipment(input: $input) { success } }`,
  ),
});

export const shipShipment = mutation({
  property: 'shipShipment',
  document: graphql(`mutation shipShipment($input: IdInput!) { shipShipment(input: $input) { success } }`),
});

export const updateShipment = mutation({
  property: 'updateShipment',
  document: graphql(
    `mutation updateShipment($input: UpdateShipmentInput!) { updateShipment(input: $input) { success } }`,
  ),
});

export const createShipmentInternDeduction = mutation({
  property: 'createShipmentInternDeduction',
  document: graphql(`
    mutation createShipmentInternDeduction($input: CreateInternDeductionInput!) {
      createShipmentInternDeduction(input: $input) { success }
    }
  `),
});

export const mergeShipment = mutation({
  property: 'mergeShipment',
  document: graphql(
    `mutation mergeShipment($input: MergeShipmentInput!) { mergeShipment(input: $input) { success } }`,
  ),
});

export const cancelMergeShipment = mutation({
  property: 'cancelMergeShipment',
  document: graphql(`
    mutation cancelMergeShipment($input: CancelMergeShipmentInput!) {
      cancelMergeShipment(input: $input) { success }
    }
  `),
});

export const deleteShipment = mutation({
  property: 'deleteShipment',
  document: graphql(
    `mutation deleteShipment($input: DeleteShipmentInput!) { deleteShipment(input: $input) { success } }`,
  ),
});

export const createShipmentItem = mutation({
  property: 'createShipmentItem',
  document: graphql(`
    mutation createShipmentItem($input: CreateShipmentItemInput!) {
      createShipmentItem(input: $input) { success }
    }
  `),
});

export const batchCreateShipmentItem = mutation({
  property: 'batchCreateShipmentItem',
  document: graphql(`
    mutation batchCreateShipmentItem($input: BatchCreateShipmentItemInput!) {
      batchCreateShipmentItem(input: $input) { success }
    }
  `),
});

export const updateShipmentItem = mutation({
  property: 'updateShipmentItem',
  document: graphql(`
    mutation updateShipmentItem($input: UpdateShipmentItemInput!) {
      updateShipmentItem(input: $input) { success }
    }
  `),
});

/** Where new prices need an approval, the answer says so. */
export const BatchUpdateShipmentItemPrices = mutation({
  property: 'BatchUpdateShipmentItemPrices',
  document: graphql(`
    mutation batchUpdateShipmentItemPrices($input: BatchUpdateShipmentItemPricesInput!) {
      batchUpdateShipmentItemPrices(input: $input) { shipmentItems { id } error { ...error } }
    }
  `),
});

export const updateRawClothsReceptionItemPrice = mutation({
  property: 'updateRawClothsReceptionItemPrice',
  document: graphql(`
    mutation updateRawClothsReceptionItemPrice($input: UpdateRawClothsReceptionItemPriceInput!) {
      updateRawClothsReceptionItemPrice(input: $input) { success }
    }
  `),
});

/** Takes goods that are kept without rolls. */
export const updateShipmentItemStock = mutation({
  property: 'updateShipmentItemStock',
  document: graphql(`
    mutation updateShipmentItemStock($input: UpdateShipmentItemStockInput!) {
      updateShipmentItemStock(input: $input) { success }
    }
  `),
});

export const deleteShipmentItem = mutation({
  property: 'deleteShipmentItem',
  document: graphql(
    `mutation deleteShipmentItem($input: IdInput!) { deleteShipmentItem(input: $input) { success } }`,
  ),
});
