import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

// What is done to purchases: they are made, changed, passed on when their goods come, and voided.

export const createRawClothsReceptionPurchase = mutation({
  property: 'createRawClothsReceptionPurchase',
  document: graphql(`
    mutation createRawClothsReceptionPurchase($input: CreateRawClothsReceptionPurchaseInput!) {
      createRawClothsReceptionPurchase(input: $input) { reception { ...purchaseCard } error { code message } }
    }
  `),
});

export const updateRawClothsReception = mutation({
  property: 'updateRawClothsReception',
  document: graphql(`
    mutation updateRawClothsReception($input: UpdateRawClothsReceptionInput!) {
      updateRawClothsReception(input: $input) { success }
    }
  `),
});

export const updateRawClothsReceptionItem = mutation({
  property: 'updateRawClothsReceptionItem',
  document: graphql(`
    mutation updateRawClothsReceptionItem($input: UpdateRawClothsReceptionItemInput!) {
      updateRawClothsReceptionItem(input: $input) { success }
    }
  `),
});

/** What is payable for a line. */
export const UpdateFinancialRawClothsReceptionItem = mutation({
  property: 'updateFinancialRawClothsReceptionItem',
  document: graphql(`
    mutation updateFinancialRawClothsReceptionItem($input: UpdateFinancialRawClothsReceptionItemInput!) {
      updateFinancialRawClothsReceptionItem(input: $input) { receptionItem { id } }
    }
  `),
});

/** Passes goods that have come on to a warehouse or a factory. */
export const receiveRawClothsReception = mutation({
  property: 'receiveRawClothsReception',
  document: graphql(`
    mutation receiveRawClothsReception($input: ReceiveRawClothsReceptionInput!) {
      receiveRawClothsReception(input: $input) { reception { id } error { code message } }
    }
  `),
});

export const markRawClothsReceptionAsArrived = mutation({
  property: 'markRawClothsReceptionAsArrived',
  document: graphql(`
    mutation markRawClothsReceptionAsArrived($input: IdInput!) {
      markRawClothsReceptionAsArrived(input: $input) { success }
    }
  `),
});

export const revertArrivedRawClothsReception = mutation({
  property: 'revertArrivedRawClothsReception',
  document: graphql(`
    mutation revertArrivedRawClothsReception($input: IdInput!) {
      revertArrivedRawClothsReception(input: $input) { success }
    }
  `),
});

export const deleteRawClothsReception = mutation({
  property: 'deleteRawClothsReception',
  document: graphql(`
    mutation deleteRawClothsReception($input: DeleteRawClothsReceptionInput!) {
      deleteRawClothsReception(input: $input) { success }
    }
  `),
});

export const deleteRawClothsReceptionAllQcTasks = mutation({
  property: 'deleteRawClothsReceptionAllQcTasks',
  document: graphql(`
    mutation deleteRawClothsReceptionAllQcTasks($input: IdInput!) {
      deleteRawClothsReceptionAllQcTasks(input: $input) { success }
    }
  `),
});
