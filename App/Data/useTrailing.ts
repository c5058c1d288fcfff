import { useCallback, useEffect, useRef } from 'react';
import { noop } from '@/Utilities/noop';
import { useNewest } from '@/Utilities/useNewest';
import { untilAnswered } from './connection/untilAnswered';

type Read = (again: () => void) => Promise<unknown>;

/**
 * Reads anew what the screen shows, after each of many changes: however many come while one reading is under way, one
 * more follows it, as it does when that calls `again`. Nobody reads for a screen that was left. What it gives resolves
 * when all is read.
 *
 *     const refresh = useTrailing(() => stockCheck.refetch());
 */
export function useTrailing(read: Read): () => Promise<void> {
  const readNow = useNewest(read);
  const state = useRef<{ due?: boolean; left?: boolean; running?: Promise<void> }>({});
  useEffect(() => {
    state.current.left = false;
    return () => {
      state.current.left = true;
    };
  }, []);

  return useCallback(() => {
    const now = state.current;
    const again = () => {
      now.due = true;
    };
    const readAll = async () => {
      while (now.due && !now.left) {
        now.due = false;
        // What has failed for good, the list shows.
        await untilAnswered(
          () => readNow(again),
          () => !now.left,
        ).catch(noop);
      }
      now.running = undefined;
    };
    again();
    now.running ??= Promise.resolve().then(readAll);
    return now.running;
  }, []);
}
