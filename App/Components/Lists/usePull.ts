import { useState } from 'react';
import { events } from '@/Utilities/events';

/**
 * For a page that loads anew when it is pulled down, with the lists beside it:
 * `<RefreshControl {...usePull(device.refetch)} />`.
 */
export function usePull(load: () => Promise<unknown>) {
  const [refreshing, setRefreshing] = useState(false);
  const onRefresh = () => {
    setRefreshing(true);
    events.emit('changed');
    const end = () => setRefreshing(false);
    load().then(end, end);
  };
  return { refreshing, onRefresh };
}
