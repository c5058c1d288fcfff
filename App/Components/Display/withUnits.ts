import type { ReactNode } from 'react';
import { floatNumberToFixed } from '@/Utilities/numbers';

/** What was divided has more decimals than anybody reads. Nothing that people enter has so many. */
const rounded = (text: string) =>
  text.replace(/\d+\.\d{6,}/g, (figure) => String(floatNumberToFixed(figure, 5)));

/** Where a line ends, a number stays with its unit, and the unit whole: Chinese characters part anywhere else. */
export function withUnits(value: ReactNode) {
  if (typeof value === 'number') return rounded(String(value));
  if (typeof value !== 'string') return value;
  return rounded(value)
    .replace(/(\d) (?=[一-龥]|[ckm]?[gm]\b|GSM)/g, '$1\u00a0')
    .replace(/公(?=斤)|[美欧日](?=元)|厘(?=米)|英(?=寸)|元\/(?=[一-龥])|g\/(?=m)/g, '$&\u2060');
}
