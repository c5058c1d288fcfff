import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

/** What a roll has become part of. Tells whether a merge or a packing was made whose answer was lost. */
export const fetchWholeOfCloth = query({
  property: 'wholeOfCloth',
  document: graphql(`
    query wholeOfCloth($id: ID!) {
      batchCloth(id: $id) {
        id
        parent { id code possiableLabelStyles { id } }
        package { id number labelStyles { id } }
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
      batchCloth(id: $id) {
        allocStatus
        ...dividedBatchCloth
        dividedTo { createdAt ...dividedBatchCloth }
      }
    }
  `),
  start: 'onDemand',
});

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
