import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { AppState } from 'react-native';
import { useNewest } from '@/Components/useNewest';
import { events } from '@/Utilities/events';

type Loaded = { loading: boolean; error?: unknown; refetch: () => Promise<unknown> };

const tenMinutes = 600_000;

export const reload = (queries: Loaded[]) => Promise.allSettled(queries.map(({ refetch }) => refetch()));

/** Keeps the counters up to date, and asks again for those parts of the menu that could not be loaded. */
export function useRefreshing(counters: Loaded[], menu: Loaded[]) {
  const [pulled, setPulled] = useState(false);
  const running = useRef<Promise<unknown>>(undefined);
  const reloadFailed = useNewest(() => reload(menu.filter(({ error }) => error)));
  const refresh = useNewest(() => {
    running.current = Promise.all([reload(counters), reloadFailed()]);
  });

  useEffect(() => events.on('backWork', refresh), []);

  // A covered tab rests: coming back refreshes it anyway.
  useFocusEffect(
    useCallback(() => {
      const timer = setInterval(refresh, tenMinutes);
      const end = events.on('updateHeaderData', refresh);
      return () => {
        clearInterval(timer);
        end();
      };
    }, []),
  );

  useEffect(() => {
    const listener = AppState.addEventListener('change', (now) => now === 'active' && void reloadFailed());
    return () => listener.remove();
  }, []);

  async function pull() {
    setPulled(true);
    events.emit('updateHeaderData');
    await running.current;
    setPulled(false);
  }

  return { fetching: pulled || counters.some(({ loading }) => loading), pull };
}
