import { defineRoutes, page } from '@/Store/routes';
import type { RecordToMerge } from './Merge/MergeCustomers';

export default defineRoutes({
  MergeCustomers: page<{ customers: readonly RecordToMerge[]; type?: string; title?: string }>(
    () => require('./Merge/MergeCustomers').MergeCustomers,
  ),
});
