import { defineRoutes, page, record } from '@/Store/routes';

export default defineRoutes({
  SupplierDetail: record<{ supplierId: string }>(
    'updateFactory',
    () => require('./SupplierDetail').SupplierDetail,
  ),
  /** Hands the new one to the form that lacked it. */
  CreateSupplier: page<{ callback?: (supplier: { id: string; name: string }) => unknown }>(
    () => require('./CreateSupplier').CreateSupplier,
  ),
});
