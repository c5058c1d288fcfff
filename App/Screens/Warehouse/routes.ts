import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  SelectStockPosition: page(() => require('./SelectStockPosition').SelectStockPosition),
});
