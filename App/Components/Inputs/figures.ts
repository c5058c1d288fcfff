import { createContext, use, useLayoutEffect } from 'react';
import { isNumeric, type Numeric } from '@/Utilities/numbers';

/** Hears of an input with a text that is no number, until what it gives back is called. */
type Doubt = (label: string) => () => void;

/** The form around a numeric input, which refuses to be sent as long as something in there is no number. */
export const FormOfFigures = createContext<Doubt | undefined>(undefined);

/** Tells the form what stands in a numeric input; there may be one figure for each of several goods. */
export function useFigure(label: string | undefined, figure: Numeric | Readonly<Record<string, Numeric>>) {
  const doubt = use(FormOfFigures);
  const figures = typeof figure === 'object' && figure ? Object.values(figure) : [figure];
  const isWrong = !figures.every(isNumeric);
  useLayoutEffect(() => (isWrong ? doubt?.(label ?? '') : undefined), [doubt, label, isWrong]);
}
