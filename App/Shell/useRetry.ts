import { useEffect } from 'react';
import { AppState } from 'react-native';
import { useNewest } from '@/Components/useNewest';
import { useAppSelector } from '@/Store/store';
import { events } from '@/Utilities/events';
import { getCurrentRoute } from '@/Utilities/routes';

/** Asks again for what could not be loaded, as soon as the user does something that may find the server back. */
export function useRetry({ error, refetch }: { error?: unknown; refetch: () => Promise<unknown> }) {
  const shown = useAppSelector(({ nav }) => getCurrentRoute(nav));
  const retry = useNewest(() => {
    if (error) void refetch();
  });
  useEffect(retry, [shown]);
  useEffect(() => events.on('updateHeaderData', retry), []);
  useEffect(() => {
    const listener = AppState.addEventListener('change', (now) => now === 'active' && retry());
    return () => listener.remove();
  }, []);
}
