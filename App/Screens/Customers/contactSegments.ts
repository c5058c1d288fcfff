import type { ComponentType } from 'react';
import type { Change } from '@/Utilities/documentPages';
import { factoryDirectory } from '../Factories/directory';
import { supplierDirectory } from '../RawCloths/directory';
import { staffDirectory } from '../Staff/directory';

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
    getComponent: () => require('./CustomerList').CustomerList,
  },
  ...factoryDirectory,
  ...supplierDirectory,
  ...staffDirectory,
];
