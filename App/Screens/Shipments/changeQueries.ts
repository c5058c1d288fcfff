import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

// A shipment on its way from approval to receipt, and its lines.

export const updateShipmentStatus = mutation(
  graphql(`
    mutation updateShipmentStatus($input: UpdateShipmentStatusInput!) {
      updateShipmentStatus(input: $input) { success }
    }
  `),
);

/** Moves on the shipments named, or all that a customer has in one status. */
export const batchUpdateShipmentsStatus = mutation(
  graphql(`
    mutation batchUpdateShipmentsStatus($input: BatchUpdateShipmentsStatusInput!) {
      batchUpdateShipmentsStatus(input: $input) { success }
    }
  `),
);

export const updateShipmentItemStatus = mutation(
  graphql(`
    mutation updateShipmentItemStatus($input: UpdateShipmentItemStatusInput!) {
      updateShipmentItemStatus(input: $input) { success }
    }
  `),
);

export const backToPickingShipment = mutation(
  graphql(
    `mutation backToPickingShipment($input: IdInput!) { backToPickingShipment(input: $input) { success } }`,
  ),
);

export const directShipShipment = mutation(
  graphql(`mutation directShipShipment($input: IdInput!) { directShipShipment(input: $input) { success } }`),
);

export const shipShipment = mutation(
  graphql(`mutation shipShipment($input: IdInput!) { shipShipment(input: $input) { success } }`),
);

export const updateShipment = mutation(
  graphql(
    `mutation updateShipment($input: UpdateShipmentInput!) { updateShipment(input: $input) { success } }`,
  ),
);

export const createShipmentInternDeduction = mutation(
  graphql(`
    mutation createShipmentInternDeduction($input: CreateInternDeductionInput!) {
      createShipmentInternDeduction(input: $input) { success }
    }
  `),
);

export const mergeShipment = mutation(
  graphql(`mutation mergeShipment($input: MergeShipmentInput!) { mergeShipment(input: $input) { success } }`),
);

export const cancelMergeShipment = mutation(
  graphql(`
    mutation cancelMergeShipment($input: CancelMergeShipmentInput!) {
      cancelMergeShipment(input: $input) { success }
    }
  `),
);

export const deleteShipment = mutation(
  graphql(
    `mutation deleteShipment($input: DeleteShipmentInput!) { deleteShipment(input: $input) { success } }`,
  ),
);

export const createShipmentItem = mutation(
  graphql(`
    mutation createShipmentItem($input: CreateShipmentItemInput!) {
      createShipmentItem(input: $input) { success }
    }
  `),
);

export const batchCreateShipmentItem = mutation(
  graphql(`
    mutation batchCreateShipmentItem($input: BatchCreateShipmentItemInput!) {
      batchCreateShipmentItem(input: $input) { success }
    }
  `),
);

export const updateShipmentItem = mutation(
  graphql(`
    mutation updateShipmentItem($input: UpdateShipmentItemInput!) {
      updateShipmentItem(input: $input) { success }
    }
  `),
);

/** Where new prices need an approval, the answer says so. */
export const batchUpdateShipmentItemPrices = mutation(
  graphql(`
    mutation batchUpdateShipmentItemPrices($input: BatchUpdateShipmentItemPricesInput!) {
      batchUpdateShipmentItemPrices(input: $input) { shipmentItems { id } error { ...error } }
    }
  `),
);

export const updateRawClothsReceptionItemPrice = mutation(
  graphql(`
    mutation updateRawClothsReceptionItemPrice($input: UpdateRawClothsReceptionItemPriceInput!) {
      updateRawClothsReceptionItemPrice(input: $input) { success }
    }
  `),
);

/** Takes goods that are kept without rolls. */
export const updateShipmentItemStock = mutation(
  graphql(`
    mutation updateShipmentItemStock($input: UpdateShipmentItemStockInput!) {
      updateShipmentItemStock(input: $input) { success }
    }
  `),
);

export const deleteShipmentItem = mutation(
  graphql(`mutation deleteShipmentItem($input: IdInput!) { deleteShipmentItem(input: $input) { success } }`),
);
