import { useEffect, useState } from 'react';
import { untilAnswered } from '@/Data/connection/untilAnswered';
import type { TotalsOfChosenRollsQuery, TotalsOfChosenRollsQueryVariables } from '@/Data/generated/graphql';
import { noop } from '@/Utilities/noop';

type Choice = TotalsOfChosenRollsQueryVariables;
type Ask = (choice: Choice) => Promise<TotalsOfChosenRollsQuery>;

/** Quick taps are one question: the ids of a choice may be thousands. */
const rest = 200;

/**
 * What the server counts and adds up of a choice, which stays the same object until it changes. Nothing while the answer
 * to the newest one is on its way: that to an earlier one would tell of other rolls.
 */
export function useTotals(ask: Ask, choice: Choice | undefined) {
  const [known, setKnown] = useState<{ choice: Choice; answer: TotalsOfChosenRollsQuery }>();
  useEffect(() => {
    if (!choice) return;
    let isNewest = true;
    const timer = setTimeout(async () => {
      const answer = await untilAnswered(
        () => ask(choice),
        () => isNewest,
      ).catch(noop);
      if (isNewest && answer) setKnown({ choice, answer });
    }, rest);
    return () => {
      isNewest = false;
      clearTimeout(timer);
    };
  }, [choice]);
  return known && known.choice === choice ? totalsIn(known.answer) : undefined;
}

export const totalsIn = ({ batchClothsMeta, batchCloths }: Partial<TotalsOfChosenRollsQuery>) => ({
  counts: batchClothsMeta?.counts ?? 0,
  format: batchCloths?.totalBalanceQuantitySummary?.format,
});

type Totals = { counts?: number; format?: string | null };

/** "12 匹,  合 1520米。" */
export const totalsText = ({ counts, format }: Totals, unit = '匹') =>
  `${counts ?? '…'} ${unit}${format ? `,  合 ${format}。` : '。'}`;
