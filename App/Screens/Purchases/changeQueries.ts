import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

// What is done to purchases: they are made, changed, passed on when their goods come, and voided.

export const createRawClothsReceptionPurchase = mutation(
  graphql(`
    mutation createRawClothsReceptionPurchase($input: CreateRawClothsReceptionPurchaseInput!) {
      createRawClothsReceptionPurchase(input: $input) { reception { ...purchaseCard } error { code message } }
    }
  `),
);

export const updateRawClothsReception = mutation(
  graphql(`
    mutation updateRawClothsReception($input: UpdateRawClothsReceptionInput!) {
      updateRawClothsReception(input: $input) { success }
    }
  `),
);

export const updateRawClothsReceptionItem = mutation(
  graphql(`
    mutation updateRawClothsReceptionItem($input: UpdateRawClothsReceptionItemInput!) {
      updateRawClothsReceptionItem(input: $input) { success }
    }
  `),
);

/** Passes goods that have come on to a warehouse or a factory. */
export const receiveRawClothsReception = mutation(
  graphql(`
    mutation receiveRawClothsReception($input: ReceiveRawClothsReceptionInput!) {
      receiveRawClothsReception(input: $input) { reception { id } error { code message } }
    }
  `),
);

export const markRawClothsReceptionAsArrived = mutation(
  graphql(`
    mutation markRawClothsReceptionAsArrived($input: IdInput!) {
      markRawClothsReceptionAsArrived(input: $input) { success }
    }
  `),
);

export const revertArrivedRawClothsReception = mutation(
  graphql(`
    mutation revertArrivedRawClothsReception($input: IdInput!) {
      revertArrivedRawClothsReception(input: $input) { success }
    }
  `),
);

export const deleteRawClothsReception = mutation(
  graphql(`
    mutation deleteRawClothsReception($input: DeleteRawClothsReceptionInput!) {
      deleteRawClothsReception(input: $input) { success }
    }
  `),
);

export const deleteRawClothsReceptionAllQcTasks = mutation(
  graphql(`
    mutation deleteRawClothsReceptionAllQcTasks($input: IdInput!) {
      deleteRawClothsReceptionAllQcTasks(input: $input) { success }
    }
  `),
);
