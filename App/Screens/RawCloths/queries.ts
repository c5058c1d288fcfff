/*
 * Holds the GraphQL operations for raw cloths, materials, offers and the records kept of a cloth.
 * Each query pairs a document with a function that derives its first variables, often from the
 * route, and withData hands the results to the screens. Queries with `pages` name the field whose
 * nodes and pageInfo are paged through; those with `start: 'onDemand'` are meant to be run by
 * their users. Two ids must be kept apart: `route.params.data.id` is a product variant,
 * `data.rawClothId` the raw cloth.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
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

/**
 * The short form for lists, without the notes and measures of rawClothDetail. It includes the
 * variant's id because the detail route is opened with that.
 */
export const rawClothFragment = graphql(`
  fragment rawCloth on RawCloth {
    id name alias createdAt
    creator { id name }
    rawProductVariant { id }
  }
`);

/** Raw cloths with what lies of them in warehouses and at factories. */
export const fetchRawCloths = query({
  document: graphql(`
    query rawCloths(
      $page: Int, $perPage: Int, $orderBy: RawClothOrder, $pyNameOrPyAliasCont: String, $specCont: String,
      $gramWeightEq: Decimal, $tagIds: [ID!]
    ) {
      rawCloths(
        page: $page, perPage: $perPage, orderBy: $orderBy, pyNameOrPyAliasCont: $pyNameOrPyAliasCont,
        specCont: $specCont, gramWeightEq: $gramWeightEq, tagIds: $tagIds
      ) {
        nodes {
          ...rawCloth
          number productVariantCount inStockQuantity
          images { ...attachmentSimple }
          rawProductVariant {
            quantityInStock quantitiesInFactory rawClothsStocksBatchCount quantityInWarehouseStock
            quantityUnitLabel { ...label }
            warehouseStocks {
              id rawNum quantity batchCount
              productVariant { id name }
              warehouse { id name }
              quantityUnitLabel { ...label }
              images { ...attachmentSimple }
            }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Starts with the first ten and no filters; the filter variables in the document are all
  // optional. With 'cache-and-network' the cached rows appear at once while the server is asked
  // again.
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  fetchPolicy: 'cache-and-network',
  pages: 'rawCloths',
});

/** The raw cloth that the route edits. */
export const fetchRawCloth = query({
  document: graphql(`query rawCloth($id: ID!) { rawCloth(id: $id) { ...rawClothDetail } }`),
  // Undefined when the route names no rawCloth, which is so when the form makes a new one.
  variables: ({ route }) => ({ id: route.params?.rawCloth?.id as string | undefined }),
});

/** Raw cloths as options of forms and filters. */
export const fetchAllRawCloths = query({
  document: graphql(`
    query rawClothOptions($page: Int, $perPage: Int, $orderBy: RawClothOrder, $nameCont: String) {
      rawCloths(page: $page, perPage: $perPage, orderBy: $orderBy, nameCont: $nameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // nameCont is left out, so the first page of options is not narrowed by name.
  variables: () => ({ page: 1, perPage: 20, orderBy: newestFirst }),
  pages: 'rawCloths',
  start: 'onDemand',
});

/** What a form fills in when a raw cloth is chosen. */
export const fetchRawClothInfo = query({
  property: 'fetchRawClothInfo',
  document: graphql(`
    query rawClothInfo($id: ID) {
      rawCloth(id: $id) {
        id variantWidth variantWidthUnit variantGramWeight variantGramWeightUnit variantSpec variantCompositionsNote
        variantCompsNote
        rawProductVariant { id product { ...soldProduct } }
      }
    }
  `),
  start: 'onDemand',
});

/**
 * Neither paged nor filtered; the materials come in one list.
 */
export const fetchMaterials = query({
  document: graphql(`query materials { materials { id name variantCode productVariant { id } } }`),
  start: 'onDemand',
});

/**
 * The same tag type as in the `tags` field of the raw cloth form.
 */
export const fetchRawClothTags = tagOptions('rawClothTags', 'raw_cloth');

/**
 * Asks for the new cloth and its variant because the form passes both on: id and name become the
 * choice for createCallBack, the variant goes to createNewProduct.
 */
export const createRawCloth = mutation(
  'createRawCloth',
  'rawCloth { id name rawProductVariant { ...productVariantOption } } error { ...error }',
);

/**
 * Takes the id and the changed fields only, so an omitted field stays as it is.
 */
export const updateRawCloth = mutation('updateRawCloth');

export const deleteRawCloth = mutation('deleteRawCloth');

/** What suppliers have asked for the raw cloth of the route. */
export const rawClothOffers = query({
  document: graphql(`
    query rawClothOffers($rawClothId: ID!) {
      rawClothOffers(rawClothId: $rawClothId) {
        id price offeredAt createdAt
        priceUnitLabel { ...label }
        supplier { id name }
        creator { id name }
      }
    }
  `),
  // Read from the route and not from a prop, so a page that shows offers must be opened with
  // rawClothId in its data.
  variables: ({ route }) => ({ rawClothId: route.params?.data?.rawClothId }),
  fetchPolicy: 'cache-and-network',
});

export const createRawClothOffer = mutation('createRawClothOffer');

/**
 * Like updateRawCloth, it gets the id with just the changed fields, such as a new price.
 */
export const updateRawClothOffer = mutation('updateRawClothOffer');

/**
 * Run from the offer cards after the user has confirmed.
 */
export const deleteRawClothOffer = mutation('deleteRawClothOffer');

/**
 * The receptions of one variant. The card for these rows shows dyeVatNumber as the number of the
 * cloth.
 */
export const fetchReceptionItemsByProductVariant = query({
  document: graphql(`
    query receptionItemsByProductVariant($id: ID!, $page: Int, $perPage: Int, $orderBy: ReceptionItemOrder) {
      receptionItems(productVariantId: $id, page: $page, perPage: $perPage, orderBy: $orderBy) {
        nodes {
          id dyeVatNumber expectedBatchCount expectedQuantity receivedQuantity receivedBatchCount
          quantityUnitLabel { ...label }
          reception {
            id status createdAt
            creator { id name }
            supplier { id name }
            warehouse { id name }
          }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Not shared with ofVariant below, because this document calls the variant `$id` and not
  // `$productVariantId`.
  variables: ({ route }) => ({
    id: route.params?.data?.id as string | undefined,
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'receptionItems',
});

/** The variant under which the raw cloth of the route is bought and kept, with what factories hold and used of it. */
export const fetchRawClothProduct = query({
  property: 'productVariant',
  document: graphql(`
    query rawClothProduct($id: ID, $rawNum: String) {
      productVariant(id: $id) {
        ...productVariant
        product { width widthUnit gramWeight gramWeightUnit }
        rawCloth { ...rawClothDetail }
        creationAuditing { id canApprove }
        allRawClothsStocks: rawClothsStocks { id rawNum }
        rawClothsStocks(rawNum: $rawNum) { id rawNum quantity quantityUnitLabel { ...label } factory { id name } }
        rawClothsUsages(rawNum: $rawNum) { ...rawClothsUsage }
        rawClothsShipmentItems(rawNum: $rawNum) {
          id rawNum factoryNumber batchQuantity receivedQuantity
          quantityUnitLabel { ...label }
          shipment {
            id createdAt
            warehouse { id name }
            factory { id name }
            creator { id name }
          }
        }
      }
      rawClothsUsagesMeta(productVariantId: $id, rawNum: $rawNum) { totalCount totalQuantity }
    }
  `),
  // Gives no rawNum, so usages, shipments and stocks start unfiltered. The document reads
  // rawClothsStocks twice, and GraphQL needs the alias allRawClothsStocks since the arguments
  // differ. The aliased list takes no rawNum, so it still holds every number when the others are
  // narrowed to one.
  variables: ({ route }) => ({ id: route.params?.data?.id }),
});

/** The records of one variant: `data` of the route is the raw cloth's variant. */
const ofVariant = ({ route }: Source) => ({
  page: 1,
  perPage: 10,
  orderBy: newestFirst,
  productVariantId: route.params?.data?.id,
});

/**
 * `property` sets the name under which the screen gets the result, while `pages` has to be the
 * field in the document, rawClothsReceptionItems.
 */
export const fetchRawClothsReceptionPurchaseItems = query({
  property: 'rawClothsReceptionPurchaseItems',
  document: graphql(`
    query rawClothsReceptionPurchaseItems($page: Int, $perPage: Int, $orderBy: RawClothsReceptionItemOrder, $productVariantId: ID!) {
      rawClothsReceptionItems(page: $page, perPage: $perPage, orderBy: $orderBy, productVariantId: $productVariantId) {
        nodes {
          id rawNum factoryNumber quantity
          quantityUnitLabel { ...label }
          reception { id shipperName createdAt shipperTypeLabel { ...label } creator { id name } }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ofVariant,
  fetchPolicy: 'cache-and-network',
  pages: 'rawClothsReceptionItems',
});
