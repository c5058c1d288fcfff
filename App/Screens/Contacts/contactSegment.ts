import type { ComponentType } from 'react';

export type ContactSegment = {
  value: string;
  label: string;
  /** The page that a role may be denied; a segment without one is open to all. */
  page?: string;
  getComponent: () => ComponentType;
};
