import { mutation } from '@/Data/mutation';

// What is done to purchases: they are made, changed, passed on when their goods come, and voided.

export const createRawClothsReceptionPurchase = mutation(
  'createRawClothsReceptionPurchase',
  'reception { ...purchaseCard } error { code message }',
);

export const updateRawClothsReception = mutation('updateRawClothsReception');

export const updateRawClothsReceptionItem = mutation('updateRawClothsReceptionItem');

/** Passes goods that have come on to a warehouse or a factory. */
export const receiveRawClothsReception = mutation('receiveRawClothsReception', 'reception { id }');

export const markRawClothsReceptionAsArrived = mutation('markRawClothsReceptionAsArrived');

export const revertArrivedRawClothsReception = mutation('revertArrivedRawClothsReception');

export const deleteRawClothsReception = mutation('deleteRawClothsReception');

export const deleteRawClothsReceptionAllQcTasks = mutation('deleteRawClothsReceptionAllQcTasks');
