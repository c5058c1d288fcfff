/*
 * Offers the supplier list as one tab; it names no `page`, so it is open to all.
 */
import type { ContactSegment } from './contactSegment';

/** The suppliers among the contacts. */
export const supplierDirectory: ContactSegment[] = [
  {
    value: 'supplier',
    label: '供应商',
    getComponent: () => require('@/Screens/Suppliers/SupplierList').SupplierList,
  },
];
