import { useEffect, useMemo, useRef, useState } from 'react';
import { useTrailing } from '@/Data/useTrailing';
import type { Picked } from './pickingKinds';

const perPage = 30;

const lastPage = (count: number) => Math.max(1, Math.ceil(count / perPage));

/** A page that is full again counts as left behind: who takes rolls off goes towards the first page. */
export const pageAfterRemoval = (count: number, page: number) =>
  count % perPage === 0 ? Math.max(1, page - 1) : page;

type Direction = 'ASC' | 'DESC';
/** Page `Infinity` is the last one, wherever that is by then. */
type Place = { lineId: string; page: number; direction: Direction };

/** The line, by itself or on its document; null once it is gone. */
const lineIn = <Line extends { id: string }>({ line, document }: Partial<Picked<Line>>, lineId: string) =>
  document === undefined ? line : (document?.items.find(({ id }) => id === lineId) ?? null);

/**
 * Which line is shown, and which page of its rolls. Only answers to changes and the user's taps turn it; reading it anew
 * never does, but for a page that isn't there anymore.
 */
export function usePickedPage<Line extends { id: string }>(
  lines: readonly { id: string; documentId?: string; batchCount?: number | null }[],
  picked: Picked<Line>,
  newestFirst = false,
) {
  const [place, setPlace] = useState<Place>({
    lineId: lines[0]?.id ?? '',
    page: 1,
    direction: newestFirst ? 'DESC' : 'ASC',
  });
  const wanted = useRef(place);
  const counts = useRef(new Map(lines.map(({ id, batchCount }) => [id, batchCount ?? 0])));
  const countOf = (lineId: string) => counts.current.get(lineId) ?? 0;
  /** A count that was read while a roll was on its way is older than the one that its answer gave. */
  const moves = useRef(0);

  const goTo = (change: Partial<Place>) => {
    wanted.current = { ...wanted.current, ...change };
    setPlace(wanted.current);
  };

  const [lastLine, setLastLine] = useState<Line | null>();

  const refresh = useTrailing(async (again) => {
    const [asked, moved] = [wanted.current, moves.current];
    const page = asked.page === Infinity ? lastPage(countOf(asked.lineId)) : asked.page;
    const orderBy = { field: 'AllocedAt', direction: asked.direction };
    const { documentId } = lines.find(({ id }) => id === asked.lineId) ?? {};
    const answer = await picked.refetch({ id: asked.lineId, documentId, page, orderBy });
    setLastLine(lineIn(answer, asked.lineId));
    if (!answer.batchCloths) return;
    const { pageInfo } = answer.batchCloths;
    if (moves.current === moved) counts.current.set(asked.lineId, pageInfo.totalCount);
    if (wanted.current !== asked) return;
    const there = Math.min(asked.page, Math.max(1, pageInfo.totalPages));
    if (there !== asked.page) goTo({ page: there });
    if (there !== page) again();
  });

  const turnTo = (change: Partial<Place>) => {
    goTo(change);
    return refresh();
  };

  const turnToNewest = (lineId = wanted.current.lineId) =>
    newestFirst ? refresh() : turnTo({ lineId, page: wanted.current.direction === 'DESC' ? 1 : Infinity });

  useEffect(() => void refresh(), []);
  // The seller may have voided the one that is shown.
  useEffect(() => {
    const [first] = lines;
    if (first && !lines.some(({ id }) => id === wanted.current.lineId))
      void turnTo({ lineId: first.id, page: 1 });
  }, [lines]);

  const { batchCloths, error } = picked;
  const line = lineIn(picked, picked.variables.id ?? '');
  const newest = useMemo(
    () =>
      line && batchCloths !== undefined
        ? {
            line,
            // Each knows its line: when its button is pressed, another one may be shown.
            rolls: batchCloths?.nodes.map((roll) => ({ ...roll, lineId: line.id })) ?? [],
            count: batchCloths?.pageInfo.totalCount,
            page: batchCloths?.pageInfo.currentPage ?? 1,
            pages: batchCloths?.pageInfo.totalPages ?? 1,
          }
        : undefined,
    [line, batchCloths],
  );

  return {
    lineId: place.lineId,
    direction: place.direction,
    /** All of one answer; nothing while that of another line is on its way. */
    shown: newest?.line.id === place.lineId ? newest : undefined,
    /** Of the last answer, whichever line that was: the document is the same for all. */
    lastLine,
    error: line === null ? new Error('找不到该数据，可能已被删除') : error,
    refresh,
    turnToLine: (lineId: string) => turnTo({ lineId, page: 1 }),
    turnToPage: (page: number) => turnTo({ page }),
    sort: (direction: Direction) => turnTo({ direction }),

    /** Turns to where the new roll is, and gives its number on the line. */
    added(lineId: string, count = countOf(lineId) + 1) {
      moves.current += 1;
      counts.current.set(lineId, count);
      void turnToNewest(lineId);
      return count;
    },
    /** Nobody knows how many: a package may hold rolls for several lines. */
    addedSome: () => turnToNewest(),
    /** `count`: how many rolls have left the line. */
    removed(lineId: string, count = 1) {
      moves.current += 1;
      const rest = Math.max(0, countOf(lineId) - count);
      counts.current.set(lineId, rest);
      if (newestFirst || lineId !== wanted.current.lineId) return refresh();
      return turnTo({ page: pageAfterRemoval(rest, wanted.current.page) });
    },
  };
}
