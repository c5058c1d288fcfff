/*
 * Holds a single contact segment, for suppliers, whose list screen is loaded when getComponent is
 * called.
 */
import type { ContactSegment } from '../Customers/contactSegments';

/** The suppliers among the contacts. */
export const supplierDirectory: ContactSegment[] = [
  {
    value: 'supplier',
    label: '供应商',
    change: 'createSupplier',
    getComponent: () => require('./Suppliers/SupplierList').SupplierList,
  },
];
