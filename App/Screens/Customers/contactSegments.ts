import type { ComponentType } from 'react';

export type ContactSegment = {
  value: string;
  label: string;
  /** The page that a role may be denied; a segment without one is open to all. */
  page?: string;
  getComponent: () => ComponentType;
};

/** The directories of the contacts tab, from left to right; the first one is open at first. */
export const contactSegments: ContactSegment[] = [
  {
    value: 'customer',
    label: '客户',
    page: 'Customers',
    getComponent: () => require('./CustomerList').CustomerList,
  },
];
