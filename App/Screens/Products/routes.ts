import { defineRoutes, page, record, type Scope } from '@/Store/routes';
import type { NamedCategory } from './Categories/CategoryForm';
import type { StoredColourway } from './Patterns/CreateFactoryPattern';

const productCategories = page<{ categoryId?: string }>(
  () => require('./Categories/ProductCategories').ProductCategories,
);

export default defineRoutes({
  Products: page<Scope & { isSample?: boolean }>(() => require('./List/ProductList').ProductList),
  ProductDetail: record<{ productId: string; isSample?: boolean }>(
    'updateProduct',
    () => require('./Detail/ProductDetail').ProductDetail,
  ),
  AuditingProductDetail: record<{ productId: string }>(
    'updateProduct',
    () => require('./Detail/AuditingProductDetail').AuditingProductDetail,
  ),
  CreateNewProduct: page<{
    productId?: string;
    variantCategory?: string | null;
    orderTypeId?: string;
    sample?: boolean;
    callBackMode?: 'single';
    createNewProduct?: (made: any) => void;
  }>(() => require('./Create/CreateNewProduct').CreateNewProduct),
  UpdateProductForm: page<{ productVariantId: string }>(
    () => require('./Create/UpdateProductForm').UpdateProductForm,
  ),
  ProductCategories: productCategories,
  /** The levels below alternate, as no route opens above itself. */
  ProductCategoriesNested: productCategories,
  CreateOrUpdateProductCategory: page<{
    parentId?: string;
    categoryId?: string;
    category?: NamedCategory;
  }>(() => require('./Categories/CategoryForm').CategoryForm),
  ProductVariantList: page(() => require('./Variants/ProductVariantList').ProductVariantList),
  SimpleVariants: record<{ factoryPatternId: string }>(
    'updateProduct',
    () => require('./Variants/SimpleVariants').SimpleVariants,
  ),
  UpdateProductVariantForm: page<{ data: { id: string } }>(
    () => require('./Variants/UpdateProductVariantForm').UpdateProductVariantForm,
  ),
  ProductVariantDetail: record<{ data: { productVariantId: string }; fromRoute?: string }>(
    'updateProduct',
    () => require('./Variants/ProductVariantDetail').ProductVariantDetail,
  ),
  Colors: page(() => require('./Colors/ColorList').ColorList),
  ColorDetail: record<{ colorId: string }>(
    'updateProduct',
    () => require('./Colors/ColorDetail').ColorDetail,
  ),
  /** Makes a new colour code, or edits one. */
  CreateColor: page<{
    colorId?: string;
    colorCode?: string;
    imageUrls?: readonly object[];
    factoryId?: object;
    createCallBack?: (made: any) => void;
  }>(() => require('./Colors/CreateColor').CreateColor),
  CreateFactoryColor: page<{ colorId?: string }>(
    () => require('./Colors/CreateFactoryColor').CreateFactoryColor,
  ),
  PatternList: page(() => require('./Patterns/PatternList').PatternList),
  PatternDetail: record<{ patternId: string }>(
    'updateProduct',
    () => require('./Patterns/PatternDetail').PatternDetail,
  ),
  /** Adds a colourway to a pattern, or edits one. */
  CreateFactoryPattern: page<{ patternId?: string; factoryPattern?: StoredColourway }>(
    () => require('./Patterns/CreateFactoryPattern').CreateFactoryPattern,
  ),
  CreatePattern: {
    steps: {
      index: page(() => require('./Patterns/Create/PatternBaseStep').PatternBaseStep),
      product: page(() => require('./Patterns/Create/ColourwayStep').ColourwayStep),
      result: page(() => require('./Patterns/Create/PatternPreview').PatternPreview),
    },
  },
});
