import { mutation } from '@/Data/mutation';

// How shipments are made.

export const createShipment = mutation('createShipment', 'shipment { id } error { ...error }');

/** The answer names no shipment that a message could stand beside: whatever it says, the shipment is taken for made. */
export const createShipmentFromOrder = mutation('createShipmentFromOrder', 'notice: error { ...error }');

/** Ships what production plans have made. */
export const batchCreateShipments2 = mutation('batchCreateShipments2', 'shipments { id } error { ...error }');

export const createLogisticsCompany = mutation('createLogisticsCompany', 'logisticsCompany { id name }');
