import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

export const markRawClothsShipmentItemAsDelivered = mutation(
  graphql(`
    mutation markRawClothsShipmentItemAsDelivered($input: MarkRawClothsShipmentItemAsDeliveredInput!) {
      markRawClothsShipmentItemAsDelivered(input: $input) { success }
    }
  `),
);

export const markRawClothsTransferAsArrived = mutation(
  graphql(`
    mutation markRawClothsTransferAsArrived($input: MarkRawClothsTransferAsArrivedInput!) {
      markRawClothsTransferAsArrived(input: $input) { success }
    }
  `),
);

export const createRawClothsShipment = mutation(
  graphql(`
    mutation createRawClothsShipment($input: CreateRawClothsShipmentInput!) {
      createRawClothsShipment(input: $input) { success }
    }
  `),
);

export const updateRawClothsShipment = mutation(
  graphql(`
    mutation updateRawClothsShipment($input: UpdateRawClothsShipmentInput!) {
      updateRawClothsShipment(input: $input) { success }
    }
  `),
);

/** Ends the picking, or sends the goods off. */
export const updateRawClothsShipmentStatus = mutation(
  graphql(`
    mutation updateRawClothsShipmentStatus($input: UpdateRawClothsShipmentStatusInput!) {
      updateRawClothsShipmentStatus(input: $input) { success }
    }
  `),
);

export const backToPickingRawClothsShipment = mutation(
  graphql(`
    mutation backToPickingRawClothsShipment($input: IdInput!) { backToPickingRawClothsShipment(input: $input) { success } }
  `),
);

/** The factory signs for the whole, after it has signed for each line. */
export const markRawClothsShipmentAsDelivered = mutation(
  graphql(`
    mutation markRawClothsShipmentAsDelivered($input: MarkRawClothsShipmentAsDeliveredInput!) {
      markRawClothsShipmentAsDelivered(input: $input) { success }
    }
  `),
);

/** Has all lines signed for again. */
export const revertDeliveredRawClothsShipment = mutation(
  graphql(`
    mutation revertDeliveredRawClothsShipment($input: IdInput!) {
      revertDeliveredRawClothsShipment(input: $input) { success }
    }
  `),
);

export const deleteRawClothsShipment = mutation(
  graphql(`
    mutation deleteRawClothsShipment($input: DeleteRawClothsShipmentInput!) {
      deleteRawClothsShipment(input: $input) { success }
    }
  `),
);

export const deleteRawClothsTransfer = mutation(
  graphql(
    `mutation deleteRawClothsTransfer($input: IdInput!) { deleteRawClothsTransfer(input: $input) { success } }`,
  ),
);
