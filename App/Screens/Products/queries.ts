/*
 * Describes what the product screens ask of the server and change there. A query pairs a GraphQL
 * document with, where needed, a function that works out the variables from its `Source`, that is
 * from the component's props and the route's params. The paged lists begin at page 1, newest
 * first, and name the paged field in `pages`. Where filters are accepted, defaults are written
 * first and the filters spread over them, so the later key wins. Several exports share one
 * document or one whole config, so an edit to a shared constant reaches every query built on it.
 */
import { customProperties } from '@/Data/customProperties';
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { tagOptions } from '@/Data/tagOptions';
import { newestFirst } from '@/Data/variables';

// Products, their categories and tags. Beside this file: `variantQueries`, and `colorQueries` with the patterns.

/** What lists and pickers offer unless they are told otherwise. */
export const goods: ProductVariantCategory[] = ['finished', 'intermediary'];

/** The filter that a form was opened with, and over it the one that its screen was opened with. */
const givenFilter = ({ props, route }: Source): object => ({
  ...props.initialData?.defaultFilterValue,
  ...route.params?.defaultFilterValue,
});

/** The article numbers that list filters offer. */
export const fetchSimpleProductsPagination = query({
  document: graphql(`
    query simpleProducts(
      $page: Int, $perPage: Int, $pyNameCont: String, $variantCategory: ProductVariantCategory,
      $variantCategories: [ProductVariantCategory!], $orderBy: ProductOrder, $nameOrTitleCont: String
    ) {
      products(
        page: $page, perPage: $perPage, pyNameCont: $pyNameCont, variantCategory: $variantCategory,
        variantCategories: $variantCategories, orderBy: $orderBy, nameOrTitleCont: $nameOrTitleCont
      ) {
        nodes { id name title }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Sends either a list of categories or a single one, never both with a value. A filter of `{
  // variantCategory: 'sample' }` gives 'finished', one of `{ variantCategories: ['raw'] }` gives
  // 'raw', and no filter at all gives 'finished'.
  variables: ({ route }) => {
    type Filter = {
      /**
       * 'sample' is a value of the filter only, not of `ProductVariantCategory`, so it must be
       * translated before it goes into the variables.
       */
      variantCategory?: ProductVariantCategory | 'sample';
      variantCategories?: ProductVariantCategory[];
    };
    // The empty object stands in for a missing filter, so that the two reads below find undefined
    // instead of throwing.
    const filter: Filter = route.params?.defaultFilterValue ?? {};
    // Only the first category of the filter counts: `['intermediary', 'finished']` asks for
    // 'intermediary'. An empty list has no first entry and falls through to the single
    // `variantCategory`.
    const category = filter.variantCategories?.[0] ?? filter.variantCategory;
    /** The opener of a list may offer those of several categories. */
    const variantCategories = route.params?.variantCategories?.slice();
    // The opener's list takes precedence over the filter, and the single category is then null. An
    // empty list is truthy as well, so it also switches the single category off.
    return {
      page: 1,
      perPage: 20,
      orderBy: newestFirst,
      variantCategories,
      // Samples are cut from finished goods.
      variantCategory: variantCategories ? null : !category || category === 'sample' ? 'finished' : category,
    };
  },
  pages: 'products',
  start: 'onDemand',
});

/** The products list. */
export const fetchAllProductsPaginationWithoutVariants = query({
  document: graphql(`
    query products(
      $page: Int, $perPage: Int, $orderBy: ProductOrder, $variantCategories: [ProductVariantCategory!],
      $sample: Boolean, $anyCont: String, $nameOrTitleCont: String, $aliasNameCont: String,
      $rawClothNameCont: String, $colorCodeCont: String, $factoryPatternCodeCont: String,
      $productCategoryId: ID, $tagIds: [ID!], $startDate: Date, $endDate: Date, $image: String
    ) {
      products(
        page: $page, perPage: $perPage, orderBy: $orderBy, variantCategories: $variantCategories,
        sample: $sample, anyCont: $anyCont, nameOrTitleCont: $nameOrTitleCont, aliasNameCont: $aliasNameCont,
        rawClothNameCont: $rawClothNameCont, colorCodeCont: $colorCodeCont,
        factoryPatternCodeCont: $factoryPatternCodeCont, productCategoryId: $productCategoryId,
        tagIds: $tagIds, startDate: $startDate, endDate: $endDate, image: $image
      ) {
        nodes {
          id name title note
          images { ...attachmentSimple }
          width widthUnitLabel { ...label }
          gramWeight gramWeightUnitLabel { ...label }
          inOrdersQuantity inPurchaseQuantity inShipmentQuantity inStockQuantity inStockBatchCount
          creator { id name }
          createdAt
        }
        pageInfo { ...pageInfo }
        totalProductVariantsCount
      }
    }
  `),
  // The filter comes last so that it can replace any default, `perPage` included: `{
  // variantCategories: ['raw'] }` takes the place of `goods`. A key that is present but undefined
  // replaces the default too, so leave a key out to keep the default.
  variables: (source) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    variantCategories: goods,
    ...givenFilter(source),
  }),
  pages: 'products',
});

/**
 * Shared by the four product pickers below, which differ only in their variables. A field added to
 * the nodes is therefore loaded by all of them.
 */
const productOptions = graphql(`
  query productOptions(
    $page: Int, $perPage: Int, $orderBy: ProductOrder, $variantCategories: [ProductVariantCategory!],
    $sample: Boolean, $nameOrTitleCont: String
  ) {
    products(
      page: $page, perPage: $perPage, orderBy: $orderBy, variantCategories: $variantCategories, sample: $sample,
      nameOrTitleCont: $nameOrTitleCont
    ) {
      nodes {
        id name title
        width widthUnitLabel { ...label }
        gramWeight gramWeightUnitLabel { ...label }
        category { id selfAndAncestors { id name } }
      }
      pageInfo { ...pageInfo }
    }
  }
`);

/**
 * Categories are settled in this order: the route's filter, the form's filter,
 * `initialData.variantCategories`, then `goods`. With 'raw' in the route's filter and 'finished'
 * in `initialData`, the picker asks for 'raw'.
 */
const productOptionVariables = (source: Source) => ({
  page: 1,
  perPage: 20,
  orderBy: newestFirst,
  variantCategories: source.props.initialData?.variantCategories ?? goods,
  ...givenFilter(source),
});

/** The product picker of the forms that take a product line. */
export const fetchAllProductsPagination = query({
  property: 'products',
  document: productOptions,
  variables: productOptionVariables,
  pages: 'products',
  start: 'onDemand',
});

/** The product picker of the receivable and payable forms. */
export const fetchAllProductsSimple = query({
  property: 'products',
  document: productOptions,
  // `perPage` stands after the spread, so it also overrides a page size that came in through a
  // filter. Without `productsPerPage` it is 20 again.
  variables: (source) => ({ ...productOptionVariables(source), perPage: source.props.productsPerPage ?? 20 }),
  pages: 'products',
  start: 'onDemand',
});

/** The first step of the variant picker. */
export const fetchAllProductsPaginationForCompment = query({
  property: 'products',
  document: productOptions,
  // Reads the props alone, so filters of the route or the form have no effect here. The single
  // category is wrapped into a list because the document takes only `$variantCategories`: 'raw'
  // becomes `['raw']`, and with neither prop set it is `['finished']`.
  variables: ({ props }) => ({
    page: 1,
    perPage: 20,
    orderBy: newestFirst,
    variantCategories: props.variantCategories ?? [props.variantCategory ?? 'finished'],
  }),
  pages: 'products',
  start: 'onDemand',
});

/** The article numbers that the form of a new product offers. */
export const fetchAllProductsPaginationForCreateProduct = query({
  property: 'products',
  document: productOptions,
  // No categories are named, unlike in the other pickers, so `$variantCategories` stays unset and
  // `goods` does not apply.
  variables: () => ({ page: 1, perPage: 20, orderBy: newestFirst }),
  pages: 'products',
  start: 'onDemand',
});

/**
 * The config behind the three queries of one product. `as const` keeps `property` as the literal
 * type 'product' instead of widening it to string.
 */
const productOfRoute = {
  property: 'product',
  document: graphql(`
    query product($id: ID) {
      product(id: $id) {
        id name title aliasName enName orderNumberPrefix specification compositionsNote compsNote density note
        variantCategory variantsCount
        images { ...attachmentSimple }
        tags { id name }
        properties { propertyId name value }
        category { id name }
        width widthUnitLabel { ...label }
        gramWeight gramWeightUnitLabel { ...label }
        stockAlertThreshold stockAlertThresholdUnitLabel { ...label }
        defaultPrice { ...productPrice }
        creator { id name }
        createdAt
        creationAuditing { id canApprove }
      }
    }
  `),
  // Expects `productId` directly in the params, as `ProductDetail` is opened. On a route without
  // it the id is undefined, and nothing here holds the query back.
  variables: ({ route }: Source) => ({ id: route.params?.productId }),
} as const;

/**
 * Three names for the same question: each is a separate call of `query` with the same config, so
 * document, property and variables cannot drift apart.
 */
export const fetchProduct = query(productOfRoute);
export const fetchProductById = query(productOfRoute);
export const fetchProductByIdWithoutVariants = query(productOfRoute);

/** A free article number for the product that is being typed. */
export const fetchAutoProductName = query({
  document: graphql(`
    query autoProductName($id: ID, $orderTypeId: ID, $rawClothId: ID, $patternColorId: ID) {
      autoProductName(id: $id, orderTypeId: $orderTypeId, rawClothId: $rawClothId, patternColorId: $patternColorId)
    }
  `),
  start: 'onDemand',
});

/**
 * The selection brings back the id and name of the new product; the updates and deletions below
 * name no selection.
 */
export const createProduct = mutation('createProduct', 'product { id name }');

export const updateProduct = mutation('updateProduct');

export const deleteProduct = mutation('deleteProduct');

export const batchDeleteProducts = mutation('batchDeleteProducts');

/**
 * Without an ancestor the variable is simply left out. The children come with id and name only, so
 * whether a child has children of its own shows in `childrenCount` once its own level is asked
 * for.
 */
const categoryLevel = graphql(`
  query productCategories($productCategoryAncestorId: ID) {
    productCategories(productCategoryAncestorId: $productCategoryAncestorId) {
      id name code childrenCount
      children { id name }
    }
  }
`);

/** One level of the category tree, for filters and for the category picker. */
export const fetchAllProductCategories = query({
  property: 'productCategories',
  document: categoryLevel,
  start: 'onDemand',
});

/** The top of the category tree, for a screen that was opened for no other category. */
export const fetchProductCategories = query({
  property: 'productCategories',
  document: categoryLevel,
  // The counterpart of `categoryOfRoute`, which reads the same param. A route with `categoryId`
  // '7' gives undefined here, and one without gives `{}`, which names no ancestor. The two results
  // mean different things, so don't fold them into one.
  variables: ({ route }) => (route.params?.categoryId ? undefined : {}),
});

/**
 * Goes one step further down than `categoryLevel` does: the children carry a code and their own
 * `childrenCount`, so a screen can tell which of them lead on to another level.
 */
const categoryOfRoute = {
  property: 'productCategory',
  document: graphql(`
    query productCategory($id: ID) {
      productCategory(id: $id) { id name code children { id name code childrenCount } }
    }
  `),
  variables: ({ route }: Source) => ({ id: route.params?.categoryId }),
} as const;

/**
 * Both names take the same config, so the simple one loads the children as well.
 */
export const fetchProductCategorySimple = query(categoryOfRoute);
export const fetchProductCategory = query(categoryOfRoute);

export const createProductCategory = mutation('createProductCategory', 'productCategory { id name }');

export const updateProductCategory = mutation('updateProductCategory');

export const deleteProductCategory = mutation('deleteProductCategory');

export const fetchProductTags = tagOptions('productTags', 'product');
export const fetchAllPatternTags = tagOptions('patternTags', 'pattern');
export const fetchAllRawClothsShipmentTags = tagOptions('rawClothsShipmentTags', 'raw_cloths_shipment');

export const productProperties = customProperties('productProperties', 'Product');
export const rawClothProperties = customProperties('rawClothProperties', 'RawCloth');

/** The fields of variants as this staff member sees them: `hidden` ones are left out. */
export const productVariantProperties = query({
  property: 'productVariantProperties',
  document: graphql(`
    query productVariantProperties {
      viewer { id setting { propertyVisibility { id @guess name value } } }
    }
  `),
});

/** Prints a label of a product, a variant or a production plan; its state is asked with `fetchCommand`. */
export const printCommand = mutation('sendPrintCommand', 'command { id }');

export const createQualityControlTask = mutation('createQualityControlTask');

/** What was cut as samples from the variant of the route. */
export const fetchBatchClothsForSKU = query({
  document: graphql(`
    query sampleCuts($page: Int, $perPage: Int, $orderBy: BatchClothOrder, $productVariantId: ID, $sample: Boolean) {
      batchCloths(
        page: $page, perPage: $perPage, orderBy: $orderBy, productVariantId: $productVariantId, sample: $sample
      ) {
        nodes { ...baseBatchCloth divider { id name } productVariant { ...productVariant } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: ({ route }) => {
    // The id lies under `data`, as `ProductVariantDetail` is opened, and not directly in the
    // params like `productId`.
    const productVariantId: string | undefined = route.params?.data?.productVariantId;
    // `$productVariantId` is optional in the document, so without this check the request would be
    // valid yet name no variant. A missing id therefore gives undefined instead of variables.
    return productVariantId
      ? { page: 1, perPage: 30, orderBy: newestFirst, productVariantId, sample: true }
      : undefined;
  },
  pages: 'batchCloths',
});

/** The lines in which the variant of the route was shipped. */
export const fetchShipmentItems = query({
  document: graphql(`
    query shipmentItems($page: Int, $perPage: Int, $orderBy: ShipmentItemOrder, $productVariantId: ID) {
      shipmentItems(page: $page, perPage: $perPage, orderBy: $orderBy, productVariantId: $productVariantId) {
        nodes { ...shipmentItemRecord }
        pageInfo { ...pageInfo }
        totalQuantityLength totalQuantityWeight
      }
    }
  `),
  // Follows the same rule as `fetchBatchClothsForSKU`: id from `data`, undefined without it. The
  // pages hold 10 lines, and the totals stand beside the nodes, so they need not be added up from
  // the loaded pages.
  variables: ({ route }) => {
    const productVariantId: string | undefined = route.params?.data?.productVariantId;
    return productVariantId ? { page: 1, perPage: 10, orderBy: newestFirst, productVariantId } : undefined;
  },
  pages: 'shipmentItems',
});
