import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  ProductVariantList: page(() => require('./Variants/ProductVariantList').ProductVariantList),
  SimpleVariants: page(() => require('./Variants/SimpleVariants').SimpleVariants),
  ProductVariantDetail: page(() => require('./Variants/ProductVariantDetail').ProductVariantDetail),
});
