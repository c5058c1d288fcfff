/*
 * Offers the suppliers as one contact segment, with its creating permission and its screen.
 */
import type { ContactSegment } from '@/Screens/Contacts/contactSegments';

/** The suppliers among the contacts. */
export const supplierDirectory: ContactSegment[] = [
  {
    value: 'supplier',
    label: '供应商',
    change: 'createSupplier',
    // Required on the call, so the screen isn't loaded along with this list.
    getComponent: () => require('./SupplierList').SupplierList,
  },
];
