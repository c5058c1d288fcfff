import { useEffect } from 'react';
import { useAppSelector } from '@/Store/store';
import { events } from '@/Utilities/events';
import { getCurrentRoute } from '@/Utilities/routes';
import { useComingBack } from '@/Utilities/useComingBack';
import { useNewest } from '@/Utilities/useNewest';

/** Asks again for what could not be loaded, as soon as the user does something that may find the server back. */
export function useRetry({ error, refetch }: { error?: unknown; refetch: () => Promise<unknown> }) {
  const shown = useAppSelector(({ nav }) => getCurrentRoute(nav));
  const retry = useNewest(() => {
    if (error) void refetch();
  });
  useEffect(retry, [shown]);
  useEffect(() => events.on('updateHeaderData', retry), []);
  useComingBack(retry);
}
