import { useMemo, useState } from 'react';
import { sends } from '@/Store/press';
import type { Change } from '@/Utilities/rights';
import { useNewest } from '@/Utilities/useNewest';

const none: readonly never[] = [];

/**
 * Rows of a list that are being selected, to do something to all of them. Those that a filter has hidden don't count,
 * unless they outlive it: one collects for a cart or a merge with one search after the other, but voids what one sees. What a
 * colleague has taken off the list meanwhile is `gone`.
 */
export function useBatch<Row extends { id: string }>(
  shown: readonly Row[] | undefined,
  outlivesFilters = false,
  gone: readonly string[] = none,
) {
  /** The rows as they were when they were ticked, in that order. */
  const [ticked, setTicked] = useState<readonly Row[]>();
  const checkedValues = useMemo(
    () =>
      (ticked ?? []).flatMap(
        (row) =>
          shown?.find(({ id }) => id === row.id) ?? (outlivesFilters && !gone.includes(row.id) ? row : []),
      ),
    [shown, ticked, outlivesFilters, gone],
  );
  const onChangeChecked = useNewest((row: Row) => {
    const others = (ticked ?? []).filter(({ id }) => id !== row.id);
    setTicked(others.length < (ticked?.length ?? 0) ? others : [...others, row]);
  });
  return {
    batchOperate: !!ticked,
    checkedValues,
    onChangeChecked,
    uncheck: (ids: readonly string[]) => setTicked((rows) => rows?.filter(({ id }) => !ids.includes(id))),
    /** Ticks all rows loaded so far, beside what was ticked before. */
    checkAll: () => {
      const more = (shown ?? []).filter(({ id }) => !checkedValues.some((row) => row.id === id));
      setTicked([...checkedValues, ...more]);
    },
    uncheckAll: () => setTicked([]),
    /**
     * The touch that begins it; a further one leaves what is ticked. It names what will be asked for in the end, so that nobody
     * ticks in vain: `onPress={startBatch('updateOrder')}`.
     */
    startBatch: (change: Change | undefined, { opens = false } = {}) =>
      sends(change, () => setTicked((rows = []) => rows), { opens }),
    endBatch: () => setTicked(undefined),
  };
}
