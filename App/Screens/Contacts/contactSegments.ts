import type { ComponentType } from 'react';
import { factoryDirectory } from '@/Screens/Factories/directory';
import { staffDirectory } from '@/Screens/Staff/directory';
import { supplierDirectory } from '@/Screens/Suppliers/directory';
import type { Change } from '@/Utilities/documentPages';

export type ContactSegment = {
  value: string;
  label: string;
  /** The page that a role may be denied; a segment without one is open to all. */
  page?: string;
  /** Who may not ask for it only looks there. */
  change: Change;
  getComponent: () => ComponentType;
};

/** The directories of the contacts tab, from left to right; the first one is open at first. Each area adds its own. */
export const contactSegments: ContactSegment[] = [
  {
    value: 'customer',
    label: '客户',
    page: 'Customers',
    change: 'createCustomer',
    getComponent: () => require('@/Screens/Customers/CustomerList').CustomerList,
  },
  ...factoryDirectory,
  ...supplierDirectory,
  ...staffDirectory,
];
