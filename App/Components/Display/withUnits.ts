import type { ReactNode } from 'react';

/** Where a line ends, a number stays with its unit, and the unit whole: Chinese characters part anywhere else. */
export const withUnits = (value: ReactNode) =>
  typeof value === 'string'
    ? value
        .replace(/(\d) (?=[一-龥]|[ckm]?[gm]\b|GSM)/g, '$1\u00a0')
        .replace(/公(?=斤)|[美欧日](?=元)|厘(?=米)|英(?=寸)|g\/(?=m)/g, '$&\u2060')
    : value;
