import type { ReactNode } from 'react';
import { isAndroid } from '@/Platform/platform';

/** Holds the letters of a unit together. Only Android enlarges texts so far that a line may end between them. */
const joint = isAndroid ? '\u2060' : '';

/** Where a line ends, a number stays with its unit, and the unit whole. */
export const withUnits = (value: ReactNode) =>
  typeof value === 'string'
    ? value
        .replace(/(\d) (?=[一-龥])/g, '$1\u00a0')
        .replace(/(?<=\d\u00a0)([公美欧日厘英])(?=[斤元米寸])/g, `$1${joint}`)
    : value;
