import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

// What is done to rolls.

export const createBatchCloth = mutation(
  graphql(`
    mutation createBatchCloth($input: CreateBatchClothInput!) {
      createBatchCloth(input: $input) { batchCloth { id code unifieldLabelValue possiableLabelStyles { id } } }
    }
  `),
);

export const updateBatchCloth = mutation(
  graphql(`
    mutation updateBatchCloth($input: UpdateBatchClothInput!) {
      updateBatchCloth(input: $input) { batchCloth { id } }
    }
  `),
);

export const batchUpdateBatchCloths = mutation(
  graphql(`
    mutation batchUpdateBatchCloths($input: BatchUpdateBatchClothsInput!) {
      batchUpdateBatchCloths(input: $input) { success }
    }
  `),
);

/** What the server says about a void that it has taken reaches the user as a warning, see `warningIn`. */
export const deleteBatchCloth = mutation(
  graphql(`
    mutation deleteBatchCloth($input: IdInput!) {
      deleteBatchCloth(input: $input) { success error { code message } }
    }
  `),
);

export const batchDeleteBatchCloth2 = mutation(
  graphql(`
    mutation batchDeleteBatchCloth2($input: BatchDeleteBatchClothsInput!) {
      batchDeleteBatchCloth2(input: $input) { success }
    }
  `),
);

/** Takes a parent roll apart: those that it holds lie by themselves again. */
export const unpackBatchCloth = mutation(
  graphql(`mutation unpackBatchCloth($input: IdInput!) { unpackBatchCloth(input: $input) { success } }`),
);

/** Answers with what is left of the roll, then with the new one. */
export const divideBatchCloth = mutation(
  graphql(`
    mutation divideBatchCloth($input: DivideBatchClothInput!) {
      divideBatchCloth(input: $input) { batchCloths { ...dividedBatchCloth } }
    }
  `),
);

export const mergeBatchCloth = mutation(
  graphql(`
    mutation mergeBatchCloth($input: MergeBatchClothInput!) {
      mergeBatchCloth(input: $input) { batchCloth { id code possiableLabelStyles { id } } }
    }
  `),
);

export const holdBatchClothStock = mutation(
  graphql(`
    mutation holdBatchClothStock($input: HoldBatchClothStockInput!) {
      holdBatchClothStock(input: $input) { success }
    }
  `),
);

export const releaseBatchClothStock = mutation(
  graphql(`
    mutation releaseBatchClothStock($input: HoldBatchClothStockInput!) {
      releaseBatchClothStock(input: $input) { success }
    }
  `),
);

// Places and picking

export const putBatchClothIntoStock = mutation(
  graphql(`
    mutation putBatchClothIntoStock($input: PutBatchClothIntoStockInput!) {
      putBatchClothIntoStock(input: $input) { batchCloths { id code } }
    }
  `),
);

export const putOrderBatchClothsIntoStock = mutation(
  graphql(`
    mutation putOrderBatchClothsIntoStock($input: PutOrderBatchClothsIntoStockInput!) {
      putOrderBatchClothsIntoStock(input: $input) { success }
    }
  `),
);

export const getBatchClothOutOfStock = mutation(
  graphql(`
    mutation getBatchClothOutOfStock($input: PickedBatchClothsInput!) {
      getBatchClothOutOfStock(input: $input) { batchCloths { ...movedBatchCloth } }
    }
  `),
);

export const putBatchClothBackToStock = mutation(
  graphql(`
    mutation putBatchClothBackToStock($input: PickedBatchClothsInput!) {
      putBatchClothBackToStock(input: $input) { success }
    }
  `),
);

// Packages

const packDocument = graphql(`
  mutation packBatchCloths($input: PackBatchClothsInput!) {
    packBatchCloths(input: $input) { package { id number labelStyles { id } } }
  }
`);

export const packBatchCloths = mutation(packDocument);

/** A single roll makes a package, too. */
export const packBatchCloth = mutation(packDocument, 'packBatchCloth');

export const unpackBatchCloths = mutation(
  graphql(`mutation unpackBatchCloths($input: IdInput!) { unpackBatchCloths(input: $input) { success } }`),
);

export const updatePackageNumber = mutation(
  graphql(`
    mutation updatePackageNumber($input: UpdatePackageNumberInput!) {
      updatePackageNumber(input: $input) { success }
    }
  `),
);

// Defects

export const createDefect = mutation(
  graphql(`mutation createDefect($input: CreateDefectInput!) { createDefect(input: $input) { success } }`),
);

export const batchDeleteDefects = mutation(
  graphql(`mutation batchDeleteDefects($input: IdsInput!) { batchDeleteDefects(input: $input) { success } }`),
);
