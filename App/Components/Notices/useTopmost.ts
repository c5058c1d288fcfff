import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { watched } from '@/Utilities/watched';

const windows = watched<readonly object[]>([]);

/** Whether the calling widget lies in the window opened last: the app's own, or a modal above it. */
export function useTopmost() {
  const [window] = useState({});
  useLayoutEffect(() => {
    windows.set([...windows.get(), window]);
    return () => windows.set(windows.get().filter((other) => other !== window));
  }, [window]);
  return useSyncExternalStore(windows.watch, () => windows.get().at(-1) === window);
}
