import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

/** Each roll goes onto the line that it suits. */
export const batchGetBatchClothOutOfStock = mutation({
  property: 'batchGetBatchClothOutOfStock',
  document: graphql(`
    mutation batchGetBatchClothOutOfStock($input: PickForShipmentInput!) {
      batchGetBatchClothOutOfStock(input: $input) { success }
    }
  `),
});

export const pickPackage = mutation({
  property: 'pickPackage',
  document: graphql(`
    mutation pickPackage($input: PickPackageInput!) {
      pickPackage(input: $input) { success }
    }
  `),
});

export const unpickPackage = mutation({
  property: 'unpickPackage',
  document: graphql(`
    mutation unpickPackage($input: UnpickPackageInput!) {
      unpickPackage(input: $input) { success }
    }
  `),
});

/** Cuts as much off each roll as is wanted. */
export const batchDivideAndPickingBatchCloth = mutation({
  property: 'batchDivideAndPickingBatchCloth',
  document: graphql(`
    mutation batchDivideAndPickingBatchCloth($input: DivideAndPickingInput!) {
      batchDivideAndPickingBatchCloth(input: $input) { success }
    }
  `),
});
