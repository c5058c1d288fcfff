import { useEffect, useRef, useState } from 'react';

export type Pages = {
  /** The last page loaded. */
  currentPage?: number;
  totalPage?: number;
  /** Loads a page. While the promise it gives is open, no further page is asked for. */
  onFetch?: (page: number) => unknown;
  /** A request of this list is running. */
  isFetching?: boolean;
  /** Why the last request failed. */
  error?: Error;
};

/** Asks for one page at a time, and remembers which one failed. */
export function usePages({ currentPage = 1, totalPage = 1, onFetch, isFetching = false, error }: Pages) {
  const [asked, setAsked] = useState<{ page: number; failed?: boolean; why?: Error }>();
  const [everFetched, setEverFetched] = useState(isFetching);
  if (isFetching && !everFetched) setEverFetched(true);
  const endReachedMeanwhile = useRef(false);

  const running = isFetching || (asked !== undefined && !asked.failed);

  const ask = async (page: number) => {
    if (!onFetch) return;
    const request = { page };
    setAsked(request);
    let outcome: typeof asked;
    try {
      await onFetch(page);
    } catch (why) {
      outcome = { page, failed: true, why: why as Error };
    }
    setAsked((newest) => (newest === request ? outcome : newest));
  };

  const next = () => {
    endReachedMeanwhile.current = running;
    if (!running && currentPage < totalPage) void ask(currentPage + 1);
  };

  // The end is reported once. When that fell into a running request, nobody would ask for the next page.
  useEffect(() => {
    if (!running && !asked?.failed && endReachedMeanwhile.current) next();
  }, [running]);

  return {
    /** Whether page 1 is on its way. */
    refreshing: asked && !asked.failed ? asked.page === 1 : isFetching && currentPage === 1,
    running,
    failed: !running && (asked?.failed ?? false),
    error: error ?? asked?.why,
    /** A request has ended, so that rows still missing will not come by themselves. */
    settled: !running && (everFetched || asked !== undefined || !!error),
    more: currentPage < totalPage,
    ask,
    next,
  };
}
