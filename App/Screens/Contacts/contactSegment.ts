import type { ComponentType } from 'react';
import type { Change } from '@/Utilities/rights';

export type ContactSegment = {
  value: string;
  label: string;
  /** The page that a role may be denied; a segment without one is open to all. */
  page?: string;
  /** Who may not ask for it only looks there. */
  change: Change;
  getComponent: () => ComponentType;
};
