import { useEffect, useRef } from 'react';
import { noop } from '@/Utilities/noop';
import { useNewest } from '@/Utilities/useNewest';

/**
 * What is changed here is out of date on the screen below, too, whose `refetch` came with the route. `refresh` loads this
 * one anew at once; the other follows when this one is left, once for all changes. So it does after a colleague has
 * voided the record, which the list below still has.
 *
 *     const { refresh, tellLater } = useOpener(route.params?.refetch, query, query.order);
 */
export function useOpener(
  refetch?: () => unknown,
  own?: { refetch: () => unknown },
  /** Null once the server has said that it isn't there. */
  record?: object | null,
) {
  const state = useRef({ changed: false, left: false });
  const tell = useNewest(() => {
    state.current.changed = false;
    // A list that fails to load says so itself. What was sent here may have failed as well: nobody is told of a success.
    void (async () => refetch?.())().catch(noop);
  });
  useEffect(() => {
    state.current.left = false;
    return () => {
      state.current.left = true;
      if (state.current.changed) tell();
    };
  }, []);

  /** Tells when the screen is left; at once after an answer that comes later than that. */
  const tellLater = () => {
    if (state.current.left) tell();
    else state.current.changed = true;
  };
  const isGone = record === null;
  useEffect(() => {
    if (isGone) tellLater();
  }, [isGone]);

  return {
    tell,
    tellLater,
    refresh: () => {
      tellLater();
      return own?.refetch();
    },
  };
}
