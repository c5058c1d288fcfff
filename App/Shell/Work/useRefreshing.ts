import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState } from 'react';
import { events } from '@/Utilities/events';
import { useComingBack } from '@/Utilities/useComingBack';
import { useNewest } from '@/Utilities/useNewest';

type Loaded = { loading: boolean; error?: unknown; refetch: () => Promise<unknown> };

const tenMinutes = 600_000;
/** After it, what is known of the menu shows without the part whose answer hangs. */
const patience = 3000;

const reload = (queries: Loaded[]) => Promise.allSettled(queries.map(({ refetch }) => refetch()));
const failed = (queries: Loaded[]) => queries.filter(({ error }) => error);

/** Keeps the counters up to date, and asks again for what could not be loaded. */
export function useRefreshing(counters: Loaded[], menu: Loaded[]) {
  const [pulled, setPulled] = useState(false);
  const running = useRef<Promise<unknown>>(undefined);
  const refresh = useNewest(() => {
    running.current = reload([...counters, ...failed(menu)]);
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

  // The phone may have come back from a corner without reception.
  useComingBack(() => reload(failed([...counters, ...menu])));

  const pull = async () => {
    setPulled(true);
    events.emit('updateHeaderData');
    // The role may have been given another page.
    await Promise.all([running.current, reload(menu)]);
    setPulled(false);
  };

  const loading = menu.some((query) => query.loading);
  const [hangs, setHangs] = useState(false);
  useEffect(() => {
    if (!loading) return undefined;
    const timer = setTimeout(() => setHangs(true), patience);
    return () => {
      clearTimeout(timer);
      setHangs(false);
    };
  }, [loading]);

  return {
    fetching: pulled || loading,
    // The menu shows when it is whole: what came later would move the entries under the user's finger.
    waits: !hangs && (pulled || loading),
    pull,
    retry: () => reload([...counters, ...menu]),
  };
}
