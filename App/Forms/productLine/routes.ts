import { defineRoutes } from '@/Store/routes';

export default defineRoutes({
  CreateProduct: {
    getComponent: () => require('./CreateProduct').CreateProduct,
    options: { headerShown: false },
  },
});
