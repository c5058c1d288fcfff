import type { BatchClothStockStatus, ShipperType } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { newestFirst } from '@/Data/variables';
import { paramsOf } from '@/Store/navigation';
import { goods } from './queries';

// The variants of products (规格): one SKU each.

const inStock: BatchClothStockStatus[] = ['in_stock'];
const variantOptions = graphql(`
  query productVariantOptions(
    $page: Int, $perPage: Int, $orderBy: ProductVariantOrder, $skuIds: [ID!], $productId: ID,
    $variantCategory: ProductVariantCategory, $variantCategories: [ProductVariantCategory!], $sample: Boolean,
    $stockStatuses: [BatchClothStockStatus!], $warehouseId: ID, $customerId: ID, $shipperType: ShipperType,
    $shipperId: ID, $nameCont: String, $variantCodeCont: String, $image: String
  ) {
    productVariants(
      page: $page, perPage: $perPage, orderBy: $orderBy, skuIds: $skuIds, productId: $productId,
      variantCategory: $variantCategory, variantCategories: $variantCategories, sample: $sample,
      stockStatuses: $stockStatuses, warehouseId: $warehouseId, shipperType: $shipperType, shipperId: $shipperId,
      nameCont: $nameCont, variantCodeCont: $variantCodeCont, image: $image
    ) {
      nodes {
        ...productVariantOption
        ...allottable
        recentOrderPrice(customerId: $customerId)
        recentShipmentPrice(customerId: $customerId)
        recentRawClothsReceptionPrice
      }
      pageInfo { ...pageInfo }
    }
  }
`);

/** The list of a picker: loaded when the picker opens, and again for each search. */
const picker = {
  document: variantOptions,
  pages: 'productVariants',
  start: 'onDemand',
} as const;

const formScope = ({ props, route }: Source) => ({
  productId: props.initialData?.selectedProduct ?? route.params?.productId,
  warehouseId: props.warehouseId ?? props.initialData?.warehouseId ?? route.params?.warehouseId,
  variantCategories: props.initialData?.variantCategories ?? route.params?.variantCategories ?? goods,
});

/** Forms say "samples" or "goods" of what they handle. */
const isSample = (kind?: string | boolean) => (kind === undefined ? undefined : kind === 'samples');

export const fetchAllFinishedProductVariant = query({
  property: 'productVariants',
  ...picker,
  variables: (source) => ({
    page: 1,
    perPage: 20,
    orderBy: newestFirst,
    sample: source.props.initialData?.sample,
    ...formScope(source),
  }),
});

/** What is ordered may have to be made yet, and what comes back may be sold out; only a shipment takes what lies there. */
export const fetchAllFinishedProductVariantForCreateOrder = query({
  property: 'productVariantsForCreateOrder',
  ...picker,
  variables: (source) => ({
    page: 1,
    perPage: 20,
    orderBy: newestFirst,
    stockStatuses: source.props.initialData?.formType === 'Shipment' ? inStock : undefined,
    sample: isSample(source.props.initialData?.sample),
    productId: source.props.initialData?.selectedProduct,
    warehouseId: source.props.warehouseId,
    customerId: source.props.customerId,
    variantCategories: formScope(source).variantCategories,
  }),
});

/** Raw cloth, or another kind that the form names, as far as it is in stock: for opening stock nothing is yet. */
export const fetchAllRawProductVariant = query({
  property: 'productVariants',
  ...picker,
  variables: ({ props: { initialData } }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    stockStatuses: initialData?.isOpening ? undefined : inStock,
    variantCategory: initialData?.variantCategory ?? 'raw',
    warehouseId: initialData?.warehouseId,
    sample: isSample(initialData?.samples),
  }),
});

export const fetchAllRawProductVariantWithAliasName = query({
  property: 'rawProductVariants',
  ...picker,
  variables: ({ props: { initialData, warehouseId } }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    variantCategory: 'raw' as const,
    warehouseId: warehouseId ?? initialData?.warehouseId,
  }),
});

type Shipper = {
  shipperType?: { value: ShipperType };
  factoryShipperId?: { value: string };
  supplierId?: { value: string };
};

/** Whom the form or the route names as the source of raw cloth. */
const shipperOf = ({ shipperType, factoryShipperId, supplierId }: Shipper = {}) => ({
  shipperType: shipperType?.value,
  shipperId: (shipperType?.value === 'Factory' ? factoryShipperId : supplierId)?.value,
});

/** The variants that a purchase was opened for. */
export const fetchProductVariantsByIds = query({
  property: 'productVariants',
  document: variantOptions,
  variables: ({ route }) => ({
    page: 1,
    perPage: 999,
    orderBy: newestFirst,
    skuIds: paramsOf<string>(route).skuIds,
    ...shipperOf(route.params as Shipper),
  }),
  start: 'onDemand',
});

/** The finished variants that list filters offer, whatever is in stock. */
export const fetchAllFinishedProductVariantWithoutWarehouse = query({
  property: 'productVariants',
  ...picker,
  variables: () => ({ page: 1, perPage: 20, orderBy: newestFirst }),
});

// The variant picker takes one of these two, by its category.

export const fetchAllFinishedProductVariantForCompoment = query({
  property: 'productVariantsForCompoment',
  ...picker,
  variables: ({ props }) => ({
    page: 1,
    perPage: 20,
    orderBy: newestFirst,
    productId: props.productId as string | undefined,
    sample: isSample(props.samples),
    warehouseId: props.warehouseId,
    variantCategories: props.variantCategories ?? [props.variantCategory ?? 'finished'],
  }),
});

export const fetchAllRawProductVariantForCompomnet = query({
  property: 'productVariantsForCompoment',
  ...picker,
  variables: ({ props }) => ({
    page: 1,
    perPage: 20,
    orderBy: newestFirst,
    sample: isSample(props.samples),
    warehouseId: props.warehouseId,
    variantCategory: props.variantCategory ?? 'raw',
  }),
});

/** The variant list and all that narrows it. */
export const fetchAllProductVariants = query({
  document: graphql(`
    query productVariants(
      $page: Int, $perPage: Int, $orderBy: ProductVariantOrder, $variantCategories: [ProductVariantCategory!], $productId: ID,
      $productAliasNameCont: String, $productSpecificationCont: String, $productWidth: Decimal,
      $productGramWeight: Decimal, $productCategoryId: ID, $tagIds: [ID!], $rawClothId: ID, $colorId: ID,
      $factoryPatternId: ID, $orderId: ID, $startDate: Date, $endDate: Date
    ) {
      productVariants(
        page: $page, perPage: $perPage, orderBy: $orderBy, variantCategories: $variantCategories,
        productId: $productId, productAliasNameCont: $productAliasNameCont,
        productSpecificationCont: $productSpecificationCont, productWidth: $productWidth,
        productGramWeight: $productGramWeight, productCategoryId: $productCategoryId, tagIds: $tagIds,
        rawClothId: $rawClothId, colorId: $colorId, factoryPatternId: $factoryPatternId, orderId: $orderId,
        startDate: $startDate, endDate: $endDate
      ) {
        nodes {
          ...productVariantRow
          properties { propertyId name value }
          attachments { id url fileName: filename }
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    variantCategories: goods,
    factoryPatternId: route.params?.factoryPatternId,
    ...route.params?.defaultFilterValue,
  }),
  pages: 'productVariants',
});

const variantsOfRoute = {
  property: 'productVariants',
  document: graphql(`
    query productVariantRows($page: Int, $perPage: Int, $orderBy: ProductVariantOrder, $productId: ID, $colorId: ID) {
      productVariants(page: $page, perPage: $perPage, orderBy: $orderBy, productId: $productId, colorId: $colorId) {
        nodes { ...productVariantRow }
        pageInfo { ...pageInfo }
      }
    }
  `),
  pages: 'productVariants',
} as const;

export const fetchProductVariantsByProductId = query({
  ...variantsOfRoute,
  variables: ({ route: { params } }) =>
    params?.productId
      ? { page: 1, perPage: 20, orderBy: newestFirst, productId: params.productId as string }
      : undefined,
});

export const fetchProductVariantsByColorId = query({
  ...variantsOfRoute,
  variables: ({ route: { params } }) =>
    params?.colorId
      ? { page: 1, perPage: 10, orderBy: newestFirst, colorId: params.colorId as string }
      : undefined,
});

/** What a customer pays for the lines of an order now. */
export const fetchVariantPrices = query({
  property: 'variantPrices',
  document: graphql(`
    query variantPrices($skuIds: [ID!], $customerId: ID) {
      productVariants(page: 1, perPage: 999, skuIds: $skuIds) {
        nodes {
          id
          quantityUnitLabel { ...label }
          prices { currencyUnit price cost priceUnitLabel { ...label } }
          product { id rootCategory { id defaultOrderPrice } }
          recentOrderPrice(customerId: $customerId)
          recentShipmentPrice(customerId: $customerId)
        }
      }
    }
  `),
  start: 'onDemand',
});

/** What can be allotted by now of variants that were chosen before. */
export const fetchAllottable = query({
  property: 'allottable',
  document: graphql(`
    query allottableVariants($skuIds: [ID!], $warehouseId: ID) {
      productVariants(page: 1, perPage: 999, skuIds: $skuIds) { nodes { id ...allottable } }
    }
  `),
  start: 'onDemand',
});

// One variant

/** A variant for a scanned code or a product line. */
const variantWithStock = graphql(`
  query productVariantWithStock($id: ID, $sample: Boolean, $warehouseId: ID) {
    productVariant(id: $id) {
      ...productVariantOption
      quantityInStockStatus
      countInStockStatus(warehouseId: $warehouseId)
      warehouseCountInStockStatus(warehouseId: $warehouseId)
      batchCloths2(warehouseId: $warehouseId, sample: $sample) {
        totalUnifieldQuantitySummary { ...quantitySummary }
      }
    }
  }
`);

const chosenVariant = ({ props, route }: Source) => {
  const id: string | undefined = props.id ?? route.params?.productVariantId;
  if (!id) return undefined;
  return {
    id,
    sample: props.sample as boolean | undefined,
    warehouseId: props.warehouseId ?? props.initialData?.warehouseId ?? route.params?.warehouseId,
  };
};

export const fetchProductVariant = query({
  property: 'productVariant',
  document: variantWithStock,
  variables: chosenVariant,
});

/** The name by which the lines of an order ask for the same. */
export const fetchProductVariantWithOrderProduct = fetchProductVariant;

/** What can still be allotted of a variant that a line names; asked when the user wants to know. */
export const fetchProductVariantStock = query({
  property: 'productVariant',
  document: variantWithStock,
  start: 'onDemand',
});

/** Everything about the variant of the route, its costing in `currencyUnit`. */
export const fetchProductVariantWithProps = query({
  document: graphql(`
    query productVariant($id: ID, $currencyUnit: CurrencyUnit) {
      productVariant(id: $id) { ...productVariantDetail }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.data?.productVariantId }),
});

/** What a variant is made of, to be changed. */
export const fetchVariantMakeUp = query({
  property: 'variantMakeUp',
  document: graphql(`
    query variantMakeUp($id: ID!) {
      productVariant(id: $id) {
        id draft
        rawCloth { id name }
        color { id code }
        factoryPattern { id variantCode }
      }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.data?.id as string | undefined }),
});

export const createProductVariant = mutation('createProductVariant');

/** The answer serves the form that the new variants were created for. */
export const batchCreateProductVariants = mutation(
  graphql(`
    mutation batchCreateProductVariants($input: BatchCreateProductVariantsInput!) {
      batchCreateProductVariants(input: $input) {
        product {
          id name title width gramWeight
          widthUnitLabel { ...label }
          gramWeightUnitLabel { ...label }
        }
        productVariants { ...productVariantOption }
      }
    }
  `),
);

export const updateProductVariant = mutation('updateProductVariant');

export const mergeProductVariants = mutation('mergeProductVariants');

export const replaceRawCloth = mutation('replaceRawCloth');

export { productVariantPermission } from '@/Data/settingQueries';

export const deleteProductVariant = mutation('deleteProductVariant');
