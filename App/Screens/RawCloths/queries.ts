import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { tagOptions } from '@/Data/tagOptions';
import { newestFirst } from '@/Data/variables';

// Raw cloths and materials.

export const rawClothDetailFragment = graphql(`
  fragment rawClothDetail on RawCloth {
    id name number alias spec yarnCount density compositionsNote compsNote note lossRate
    variantWidth variantWidthUnit variantGramWeight variantGramWeightUnit variantSpec variantCompsNote
    variantCompositionsNote
    builtIn warningQuantity
    developer { id name }
    price { value type }
    tags { id name }
    suppliers { id name }
    properties { propertyId name value }
  }
`);

/** Raw cloths as options of forms and filters. */
export const fetchAllRawCloths = query({
  property: 'rawCloths',
  document: graphql(`
    query rawClothOptions($page: Int, $perPage: Int, $orderBy: OrderBy, $nameCont: String) {
      rawCloths(page: $page, perPage: $perPage, orderBy: $orderBy, nameCont: $nameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20, orderBy: newestFirst }),
  fetchPolicy: 'network-only',
  pages: 'rawCloths',
  start: 'onDemand',
});

/** What a form fills in when a raw cloth is chosen. */
export const fetchRawClothInfo = query({
  property: 'fetchRawClothInfo',
  document: graphql(`
    query rawClothInfo($id: ID) {
      rawCloth(id: $id) {
        id variantWidth variantGramWeight variantSpec variantCompositionsNote variantCompsNote
        rawProductVariant { id product { id width gramWeight } }
      }
    }
  `),
  fetchPolicy: 'network-only',
  start: 'onDemand',
});

export const fetchMaterials = query({
  property: 'materials',
  document: graphql(`query materials { materials { id name variantCode productVariant { id } } }`),
  fetchPolicy: 'network-only',
  start: 'onDemand',
});

export const fetchRawClothTags = tagOptions('rawClothTags', 'raw_cloth');

export const deleteRawCloth = mutation({
  property: 'deleteRawCloth',
  document: graphql(
    `mutation deleteRawCloth($input: IdInput!) { deleteRawCloth(input: $input) { success } }`,
  ),
});
