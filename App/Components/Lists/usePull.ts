import { useState } from 'react';

/** For a page that loads anew when it is pulled down: `<RefreshControl {...usePull(device.refetch)} />`. */
export function usePull(load: () => Promise<unknown>) {
  const [refreshing, setRefreshing] = useState(false);
  const onRefresh = () => {
    setRefreshing(true);
    const end = () => setRefreshing(false);
    load().then(end, end);
  };
  return { refreshing, onRefresh };
}
