import { useLayoutEffect, useRef } from 'react';

/** What an open picker offered may be gone, as after a change or at the end of a search: it asks for that anew. */
export function useAskAgain(
  offered: unknown,
  { isFetching, error }: { isFetching?: boolean; error?: Error },
  ask?: () => unknown,
) {
  const had = useRef(false);
  const isThere = offered !== undefined;
  const isGone = !isThere && !isFetching && !error;
  useLayoutEffect(() => {
    if (isGone && had.current) void ask?.();
    had.current = isThere;
  }, [isThere, isGone]);
}
