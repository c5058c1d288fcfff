/*
 * Maps the route names of the product screens to their components and to the types of the params
 * they are opened with. Each component sits behind a function that calls `require`, so its module
 * is loaded when that function runs and not when the routes are defined. The params of the form
 * screens are imported as types only, which vanish on compiling and so don't undo that.
 */
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { defineRoutes, form, page, type Scope } from '@/Store/routes';
import type { NamedCategory } from './Categories/CategoryForm';
import type { StoredColourway } from './Patterns/CreateFactoryPattern';

/**
 * One definition serves two route names, so both open the same component with the same params.
 * `categoryId` is absent for the top of the tree, which is the case `fetchProductCategories` looks
 * for.
 */
const productCategories = page<{ categoryId?: string }>(
  () => require('./Categories/ProductCategories').ProductCategories,
);

/**
 * The param names are shared with the queries: `productOfRoute` reads `productId`, and
 * `fetchShipmentItems` reads `data.productVariantId`. Renaming a key here and not there leaves the
 * id undefined in the query.
 */
export default defineRoutes({
  Products: page<Scope & { isSample?: boolean }>(() => require('./List/ProductList').ProductList),
  ProductDetail: page<{ productId: string; isSample?: boolean }>(
    () => require('./Detail/ProductDetail').ProductDetail,
  ),
  AuditingProductDetail: page<{ productId: string }>(
    () => require('./Detail/AuditingProductDetail').AuditingProductDetail,
  ),
  CreateNewProduct: form<{
    productId?: string;
    variantCategory?: ProductVariantCategory;
    orderTypeId?: string;
    sample?: boolean;
    callBackMode?: 'single';
    /**
     * A function among the params cannot be written to JSON and restored. Its argument is `any`,
     * so the compiler won't notice if the form hands over another shape than the opener expects.
     */
    createNewProduct?: (made: any) => void;
  }>('createProduct', () => require('./Create/CreateNewProduct').CreateNewProduct),
  UpdateProductForm: form<{ data: { productVariantId: string } }>(
    'updateProduct',
    () => require('./Create/UpdateProductForm').UpdateProductForm,
  ),
  ProductCategories: productCategories,
  /** The levels below alternate, as no route opens above itself. */
  ProductCategoriesNested: productCategories,
  CreateOrUpdateProductCategory: form<{
    /**
     * All three are optional, so the compiler accepts any combination, even none; the form has to
     * tell the cases apart at run time.
     */
    parentId?: string;
    categoryId?: string;
    category?: NamedCategory;
  }>('createProductCategory', () => require('./Categories/CategoryForm').CategoryForm),
  ProductVariantList: page(() => require('./Variants/ProductVariantList').ProductVariantList),
  SimpleVariants: page<{ factoryPatternId: string }>(
    () => require('./Variants/SimpleVariants').SimpleVariants,
  ),
  UpdateProductVariantForm: form<{ data: { id: string } }>(
    'updateProductVariant',
    () => require('./Variants/UpdateProductVariantForm').UpdateProductVariantForm,
  ),
  ProductVariantDetail: page<{ data: { productVariantId: string }; fromRoute?: string }>(
    () => require('./Variants/ProductVariantDetail').ProductVariantDetail,
  ),
  Colors: page(() => require('./Colors/ColorList').ColorList),
  ColorDetail: page<{ colorId: string }>(() => require('./Colors/ColorDetail').ColorDetail),
  /** Makes a new colour code, or edits one. */
  CreateColor: form<{
    colorId?: string;
    colorCode?: string;
    /**
     * Readonly, so the form must copy the list before it adds or removes an image.
     */
    imageUrls?: readonly { id: string; url: string }[];
    factoryId?: { value: string; label: string };
    createCallBack?: (made: any) => void;
  }>('createColor', () => require('./Colors/CreateColor').CreateColor),
  CreateFactoryColor: form<{ colorId?: string }>(
    'createOrUpdateFactoryColor',
    () => require('./Colors/CreateFactoryColor').CreateFactoryColor,
  ),
  PatternList: page(() => require('./Patterns/PatternList').PatternList),
  PatternDetail: page<{ patternId: string }>(() => require('./Patterns/PatternDetail').PatternDetail),
  /** Adds a colourway to a pattern, or edits one. */
  CreateFactoryPattern: form<{ patternId?: string; factoryPattern?: StoredColourway }>(
    'createFactoryPattern',
    () => require('./Patterns/CreateFactoryPattern').CreateFactoryPattern,
  ),
  CreatePattern: form('createPattern', {
    steps: {
      index: page(() => require('./Patterns/Create/PatternBaseStep').PatternBaseStep),
      product: page(() => require('./Patterns/Create/ColourwayStep').ColourwayStep),
      result: page(() => require('./Patterns/Create/PatternPreview').PatternPreview),
    },
  }),
});
