/*
 * Registers the merge page with its parameters; the screen's module is required only when the
 * function handed to `page` is called.
 */
import { defineRoutes, page } from '@/Store/routes';
import type { MergedKind, RecordToMerge } from './Merge/MergeCustomers';

export default defineRoutes({
  MergeCustomers: page<{ customers: readonly RecordToMerge[]; type?: MergedKind; title?: string }>(
    () => require('./Merge/MergeCustomers').MergeCustomers,
  ),
});
