import type { PartsOfClothQuery } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

/** The package in which a roll lies. Tells whether a packing was made whose answer was lost. */
export const fetchPackageOfCloth = query({
  property: 'packageOfCloth',
  document: graphql(`
    query packageOfCloth($id: ID!) {
      batchCloth(id: $id) { id package { id number labelStyles { id } } }
    }
  `),
  start: 'onDemand',
});

/** The newest rolls of a variant, with what they were made of. Tells whether a merge was made whose answer was lost. */
export const fetchMergedCloths = query({
  property: 'mergedCloths',
  document: graphql(`
    query mergedCloths($productVariantId: ID, $orderBy: BatchClothOrder) {
      batchCloths(productVariantId: $productVariantId, orderBy: $orderBy, page: 1, perPage: 30) {
        nodes { id code possiableLabelStyles { id } children { id } }
      }
    }
  `),
  start: 'onDemand',
});

/** What is left of a roll, and what was cut off it. Tells whether a division was made whose answer was lost. */
export const fetchPartsOfCloth = query({
  property: 'partsOfCloth',
  document: graphql(`
    query partsOfCloth($id: ID!) {
      viewer { id }
      batchCloth(id: $id) {
        ...dividedBatchCloth
        dividedTo { createdAt divider { id } ...dividedBatchCloth }
      }
    }
  `),
  start: 'onDemand',
});

/** The piece of that length that the viewer cut off last, beside what was `known` before: colleagues cut the same roll. */
export const ownPiece = (
  { viewer, batchCloth }: PartsOfClothQuery,
  length: number,
  known: readonly string[] = [],
) =>
  batchCloth?.dividedTo
    .filter(
      ({ id, divider, unifieldLabelValue }) =>
        unifieldLabelValue === length && divider?.id === viewer?.id && !known.includes(id),
    )
    .sort((one, other) => other.createdAt.localeCompare(one.createdAt))[0];

/** The flaws of a roll. Tells whether one was recorded whose answer was lost. */
export const fetchDefectsOfCloth = query({
  property: 'defectsOfCloth',
  document: graphql(`
    query defectsOfCloth($id: ID!) {
      batchCloth(id: $id) { id defects { id defectType { id } location start finish } }
    }
  `),
  start: 'onDemand',
});

/** Where goods are packed: the default one, else the first. */
export const fetchWarehousesForPackage = query({
  document: graphql(`query warehousesForPackage { warehouses { id name default } }`),
  fetchPolicy: 'cache-a-while',
});
