import { useMemo, useRef, useState } from 'react';
import { isRepeated } from '@/Platform/TapGuard';
import { useNewest } from '@/Utilities/useNewest';

type Row = { id: string };

/**
 * What the user has chosen in a picker: each record once, by its id, in the order in which it was chosen. The tiles are
 * drawn from it and keep no mark of their own.
 */
export function useChosen<R extends Row>() {
  const newest = useRef<readonly R[]>([]);
  const [chosen, setChosen] = useState<readonly R[]>([]);
  const ids = useMemo(() => new Set(chosen.map(({ id }) => id)), [chosen]);

  const set = useNewest((rows: readonly R[]) => {
    newest.current = rows;
    setChosen(rows);
  });
  const remove = useNewest(({ id }: Row) => set(newest.current.filter((row) => row.id !== id)));
  /** Tells whether it is new among them. */
  const add = useNewest((row: R) => {
    const isNew = !newest.current.some(({ id }) => id === row.id);
    if (isNew) set([...newest.current, row]);
    return isNew;
  });

  return {
    chosen,
    has: ({ id }: Row) => ids.has(id),
    /** As it is now, for what comes later than the screen was drawn. */
    current: () => newest.current,
    set,
    add,
    remove,
    /** Tells what has become of it. The second tap of a double one changes nothing. */
    toggle: useNewest((row: R): 'added' | 'removed' | undefined => {
      if (isRepeated()) return undefined;
      if (add(row)) return 'added';
      remove(row);
      return 'removed';
    }),
  };
}
