import { mutation } from '@/Data/mutation';

// A shipment on its way from approval to receipt, and its lines.

export const updateShipmentStatus = mutation('updateShipmentStatus');

/** Moves on the shipments named, or all that a customer has in one status. */
export const batchUpdateShipmentsStatus = mutation('batchUpdateShipmentsStatus');

export const updateShipmentItemStatus = mutation('updateShipmentItemStatus');

export const backToPickingShipment = mutation('backToPickingShipment');

export const directShipShipment = mutation('directShipShipment');

export const shipShipment = mutation('shipShipment');

export const updateShipment = mutation('updateShipment');

export const createShipmentInternDeduction = mutation('createShipmentInternDeduction');

export const mergeShipment = mutation('mergeShipment');

export const cancelMergeShipment = mutation('cancelMergeShipment');

export const deleteShipment = mutation('deleteShipment');

export const createShipmentItem = mutation('createShipmentItem');

export const batchCreateShipmentItem = mutation('batchCreateShipmentItem');

export const updateShipmentItem = mutation('updateShipmentItem');

/** Where new prices need an approval, the answer says so. */
export const batchUpdateShipmentItemPrices = mutation(
  'batchUpdateShipmentItemPrices',
  'shipmentItems @guess { id } error { ...error }',
);

export const updateRawClothsReceptionItemPrice = mutation('updateRawClothsReceptionItemPrice');

/** Takes goods that are kept without rolls. */
export const updateShipmentItemStock = mutation('updateShipmentItemStock');

export const deleteShipmentItem = mutation('deleteShipmentItem');
