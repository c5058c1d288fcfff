import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';

// What is done to rolls.

export const createBatchCloth = mutation(
  'createBatchCloth',
  'batchCloth { id code unifieldLabelValue possiableLabelStyles { id } }',
);

export const updateBatchCloth = mutation('updateBatchCloth');

export const batchUpdateBatchCloths = mutation('batchUpdateBatchCloths');

/** What the server says about a void that it has taken reaches the user as a warning, see `warningIn`. */
export const deleteBatchCloth = mutation('deleteBatchCloth', 'error { code message }');

export const batchDeleteBatchCloth2 = mutation('batchDeleteBatchCloth2');

/** Takes a parent roll apart: those that it holds lie by themselves again. */
export const unpackBatchCloth = mutation('unpackBatchCloth');

/** Answers with what is left of the roll, then with the new one. */
export const divideBatchCloth = mutation('divideBatchCloth', 'batchCloths { ...dividedBatchCloth }');

export const mergeBatchCloth = mutation(
  'mergeBatchCloth',
  'batchCloth { id code possiableLabelStyles { id } }',
);

export const holdBatchClothStock = mutation('holdBatchClothStock');

export const releaseBatchClothStock = mutation('releaseBatchClothStock');

// Places and picking

export const putBatchClothIntoStock = mutation('putBatchClothIntoStock', 'batchCloths { id code }');

export const putOrderBatchClothsIntoStock = mutation('putOrderBatchClothsIntoStock');

export const getBatchClothOutOfStock = mutation(
  'getBatchClothOutOfStock',
  'batchCloths { ...movedBatchCloth }',
);

export const putBatchClothBackToStock = mutation('putBatchClothBackToStock');

// Packages

const packDocument = graphql(`
  mutation packBatchCloths($input: PackBatchClothsInput!) {
    packBatchCloths(input: $input) { package { id number labelStyles { id } } }
  }
`);

export const packBatchCloths = mutation(packDocument);

/** A single roll makes a package, too. */
export const packBatchCloth = mutation(packDocument, 'packBatchCloth');

export const unpackBatchCloths = mutation('unpackBatchCloths');

export const updatePackageNumber = mutation('updatePackageNumber');

// Defects

export const createDefect = mutation('createDefect');

export const batchDeleteDefects = mutation('batchDeleteDefects');
