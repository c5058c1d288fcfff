import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  RawBatchCloths: page(() => require('./Lists/RollList').RollList),
  BatchCloths: page(() => require('./Lists/DyeVatList').DyeVatList),
});
