import type { ReactNode } from 'react';

/** Where a line ends, a number stays with its unit. */
export const withUnits = (value: ReactNode) =>
  typeof value === 'string' ? value.replace(/(\d) (?=[一-龥])/g, '$1\u00a0') : value;
