import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  CreateProduct: page(() => require('./CreateProduct').CreateProduct),
});
