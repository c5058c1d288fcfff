import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

// What was in the warehouses before the company worked with the app.

/** A quantity without its rolls. */
export const createWarehouseStock = mutation(
  graphql(`
    mutation createWarehouseStock($input: CreateWarehouseStockInput!) {
      createWarehouseStock(input: $input) { success }
    }
  `),
);

/** A roll for each quantity. */
export const batchCreateBatchCloths = mutation(
  graphql(`
    mutation batchCreateBatchCloths($input: BatchCreateBatchClothsInput!) {
      batchCreateBatchCloths(input: $input) { success }
    }
  `),
);
