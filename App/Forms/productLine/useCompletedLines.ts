import { useEffect, useState } from 'react';
import type { Line, Lines } from '@/Store/Drafts/draftRules';
import { type RootState, useAppDispatch, useAppSelector } from '@/Store/store';

type Draft = {
  read: (state: RootState) => Lines;
  clear: () => { type: string };
};

/**
 * The lines of an order or of a plan that were completed, each on a screen of its own, before something is made of them.
 * They last as long as this screen: what an earlier one has left behind belongs to other goods.
 */
export function useCompletedLines<L extends Line>({ read, clear }: Draft) {
  const dispatch = useAppDispatch();
  const completed = useAppSelector(read) as Readonly<Record<string, L>>;
  const [left, setLeft] = useState<readonly string[]>([]);
  useEffect(() => {
    dispatch(clear());
    return () => void dispatch(clear());
  }, []);

  const isSelected = (id: string) => !left.includes(id);
  return {
    completed,
    isSelected,
    /** Leaves the line out, or takes it in again. */
    select: (id: string) => setLeft(isSelected(id) ? [...left, id] : left.filter((each) => each !== id)),
  };
}
