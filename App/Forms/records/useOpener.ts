import { useEffect, useRef } from 'react';
import { useNewest } from '@/Components/useNewest';
import { noop } from '@/Utilities/noop';

/** For what the screen below shows, which is out of date after a change: `refetch` loads it anew. */
export function useOpener(refetch?: () => unknown) {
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
  return {
    tell,
    /** Tells when the screen is left; at once after an answer that comes later than that. */
    tellLater: () => {
      if (state.current.left) tell();
      else state.current.changed = true;
    },
  };
}
