import { useEffect } from 'react';
import { AppState } from 'react-native';
import { useNewest } from './useNewest';

/**
 * Calls whenever the user comes back to the app from another one, or from the system's settings, with how long he was away in
 * milliseconds.
 */
export function useComingBack(call: (away: number) => unknown) {
  const newest = useNewest(call);
  useEffect(() => {
    let left: number | undefined;
    const listener = AppState.addEventListener('change', (now) => {
      if (now !== 'active') {
        left ??= Date.now();
        return;
      }
      const away = Date.now() - (left ?? Date.now());
      left = undefined;
      void newest(away);
    });
    return () => listener.remove();
  }, []);
}
