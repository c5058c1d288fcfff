import type { ContactSegment } from './contactSegment';

/** The suppliers among the contacts. */
export const supplierDirectory: ContactSegment[] = [
  {
    value: 'supplier',
    label: '供应商',
    change: 'createSupplier',
    getComponent: () => require('@/Screens/Suppliers/SupplierList').SupplierList,
  },
];
