import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  ShoppingCart: page(() => require('./Cart/ShoppingCart').ShoppingCart),
  /** Enters a product for the cart that was open. */
  ShoppingCartCreateProduct: page(() => require('@/Forms/productLine/CreateProduct').CreateProduct),
});
