import { mutation } from '@/Data/mutation';

export const markRawClothsShipmentItemAsDelivered = mutation('markRawClothsShipmentItemAsDelivered');

export const markRawClothsTransferAsArrived = mutation('markRawClothsTransferAsArrived');

export const createRawClothsShipment = mutation('createRawClothsShipment');

export const updateRawClothsShipment = mutation('updateRawClothsShipment');

/** Ends the picking, or sends the goods off. */
export const updateRawClothsShipmentStatus = mutation('updateRawClothsShipmentStatus');

export const backToPickingRawClothsShipment = mutation('backToPickingRawClothsShipment');

/** The factory signs for the whole, after it has signed for each line. */
export const markRawClothsShipmentAsDelivered = mutation('markRawClothsShipmentAsDelivered');

/** Has all lines signed for again. */
export const revertDeliveredRawClothsShipment = mutation('revertDeliveredRawClothsShipment');

export const deleteRawClothsShipment = mutation('deleteRawClothsShipment');

export const deleteRawClothsTransfer = mutation('deleteRawClothsTransfer');
