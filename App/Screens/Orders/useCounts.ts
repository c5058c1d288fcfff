import { useState } from 'react';
import type { OrdersQuery } from '@/Data/generated/graphql';
import { sameValue } from '@/Utilities/sameValue';

type Counts = OrdersQuery['ordersMeta'];

/** How many orders there are of each kind, and whether that has changed since. They outlast an answer that fails. */
export function useCounts(answer: Counts | undefined, by: 'issueTypeCounts' | 'orderTypeCounts') {
  const [held, keep] = useState<{ counts?: Counts; recounted: boolean }>({ recounted: false });
  const { counts, recounted } = held;
  if (answer?.orderTypeCounts.length && !sameValue(answer, counts)) {
    const changed = !!counts && !sameValue(answer[by], counts[by]);
    keep({ counts: answer, recounted: recounted || changed });
  }
  return held;
}
