import { useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { watched } from '@/Utilities/watched';

const windows = watched<readonly object[]>([]);

/** Whether the calling widget lies in the window on top: the modal opened last, or the app's own without one. */
export function useTopmost(inModal: boolean) {
  const [window] = useState({});
  useLayoutEffect(() => {
    windows.set(inModal ? [...windows.get(), window] : [window, ...windows.get()]);
    return () => windows.set(windows.get().filter((other) => other !== window));
  }, [window, inModal]);
  return useSyncExternalStore(windows.watch, () => windows.get().at(-1) === window);
}
