import { useLayoutEffect, useRef } from 'react';

/** Who may see none of them gets no answer that could be shown, however often he asks. */
const most = 3;

/**
 * What an open picker offered, or was about to, may be gone, as after a change or at the end of a search: it asks for that
 * anew.
 */
export function useAskAgain(
  offered: unknown,
  { isFetching, error }: { isFetching?: boolean; error?: Error },
  ask?: () => unknown,
) {
  const wasDue = useRef(false);
  const tries = useRef(0);
  const isThere = offered !== undefined;
  const isGone = !isThere && !isFetching && !error;
  useLayoutEffect(() => {
    if (isThere) tries.current = 0;
    if (isGone && wasDue.current && tries.current++ < most) void ask?.();
    wasDue.current = !isGone;
  }, [isThere, isGone]);
}
