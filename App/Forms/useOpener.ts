import { useEffect, useRef } from 'react';
import { useNewest } from '@/Components/useNewest';
import { afterSuccess } from '@/Data/mutation';

/** For what the screen below shows, which is out of date after a change: `refetch` loads it anew. */
export function useOpener(refetch?: () => unknown) {
  const state = useRef({ changed: false, left: false });
  const tell = useNewest(() => {
    state.current.changed = false;
    void afterSuccess(refetch && (() => refetch()), undefined);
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
