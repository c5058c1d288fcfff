import { defineRoutes, page } from '@/Store/routes';

const productCategories = page(() => require('./Categories/ProductCategories').ProductCategories);

export default defineRoutes({
  Products: page(() => require('./List/ProductList').ProductList),
  ProductDetail: page(() => require('./Detail/ProductDetail').ProductDetail),
  AuditingProductDetail: page(() => require('./Detail/AuditingProductDetail').AuditingProductDetail),
  CreateNewProduct: page(() => require('./Create/CreateNewProduct').CreateNewProduct),
  UpdateProductForm: page(() => require('./Create/UpdateProductForm').UpdateProductForm),
  ProductCategories: productCategories,
  /** The levels below alternate, as no route opens above itself. */
  ProductCategoriesNested: productCategories,
  CreateOrUpdateProductCategory: page(() => require('./Categories/CategoryForm').CategoryForm),
  ProductVariantList: page(() => require('./Variants/ProductVariantList').ProductVariantList),
  SimpleVariants: page(() => require('./Variants/SimpleVariants').SimpleVariants),
  UpdateProductVariantForm: page(
    () => require('./Variants/UpdateProductVariantForm').UpdateProductVariantForm,
  ),
  ProductVariantDetail: page(() => require('./Variants/ProductVariantDetail').ProductVariantDetail),
  Colors: page(() => require('./Colors/ColorList').ColorList),
  ColorDetail: page(() => require('./Colors/ColorDetail').ColorDetail),
  /** Makes a new colour code, or edits one. */
  CreateColor: page(() => require('./Colors/CreateColor').CreateColor),
  CreateFactoryColor: page(() => require('./Colors/CreateFactoryColor').CreateFactoryColor),
  PatternList: page(() => require('./Patterns/PatternList').PatternList),
  PatternDetail: page(() => require('./Patterns/PatternDetail').PatternDetail),
  /** Adds a colourway to a pattern, or edits one. */
  CreateFactoryPattern: page(() => require('./Patterns/CreateFactoryPattern').CreateFactoryPattern),
  CreatePattern: {
    steps: {
      index: page(() => require('./Patterns/Create/PatternBaseStep').PatternBaseStep),
      product: page(() => require('./Patterns/Create/ColourwayStep').ColourwayStep),
      result: page(() => require('./Patterns/Create/PatternPreview').PatternPreview),
    },
  },
});
