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
