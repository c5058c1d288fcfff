import type { Choice } from '@/Forms/defineForm';
import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  MergeCustomers: page<{ customers: readonly Choice[]; type?: string; title?: string }>(
    () => require('./Merge/MergeCustomers').MergeCustomers,
  ),
});
