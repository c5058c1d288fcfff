import type { ContactSegment } from './contactSegment';
import { factoryDirectory } from './factoryDirectory';
import { staffDirectory } from './staffDirectory';
import { supplierDirectory } from './supplierDirectory';

/** The directories of the contacts tab, from left to right; the first one is open at first. Each area adds its own. */
export const contactSegments: ContactSegment[] = [
  {
    value: 'customer',
    label: '客户',
    page: 'Customers',
    getComponent: () => require('@/Screens/Customers/CustomerList').CustomerList,
  },
  ...factoryDirectory,
  ...supplierDirectory,
  ...staffDirectory,
];
