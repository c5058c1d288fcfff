import { mutation } from '@/Data/mutation';

// What was in the warehouses before the company worked with the app.

/** A quantity without its rolls. */
export const createWarehouseStock = mutation('createWarehouseStock');

/** A roll for each quantity. */
export const batchCreateBatchCloths = mutation('batchCreateBatchCloths');
