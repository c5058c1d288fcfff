import { useRef } from 'react';
import { formatDate } from '@/Utilities/dates';
import { useComingBack } from '@/Utilities/useComingBack';

/** The tab lives as long as the app: whoever comes back to it on another day sees that day's figures. */
export function useNewDay(reload: () => unknown) {
  const day = useRef(formatDate(new Date()));
  useComingBack(() => {
    const today = formatDate(new Date());
    if (today === day.current) return;
    day.current = today;
    reload();
  });
}
