import { defineRoutes, form, page } from '@/Store/routes';

export default defineRoutes({
  SupplierDetail: page<{ supplierId: string }>(() => require('./SupplierDetail').SupplierDetail),
  /** Hands the new one to the form that lacked it. */
  CreateSupplier: form<{ callback?: (supplier: { id: string; name: string }) => unknown }>(
    'createSupplier',
    () => require('./CreateSupplier').CreateSupplier,
  ),
});
