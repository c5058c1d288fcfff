import { useState } from 'react';
import { formatDate } from '@/Utilities/dates';
import { useComingBack } from '@/Utilities/useComingBack';

/** The tab lives as long as the app: whoever comes back to it on another day sees that day's figures. */
export function useNewDay(reload: () => unknown) {
  const [day, setDay] = useState(() => formatDate(new Date()));
  useComingBack(() => {
    const today = formatDate(new Date());
    if (today === day) return;
    setDay(today);
    reload();
  });
}
