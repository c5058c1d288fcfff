import { useEffect } from 'react';
import { AppState } from 'react-native';
import { useNewest } from './useNewest';

/** Calls whenever the user comes back to the app from another one, or from the system's settings. */
export function useComingBack(call: () => unknown) {
  const newest = useNewest(call);
  useEffect(() => {
    const listener = AppState.addEventListener('change', (now) => now === 'active' && void newest());
    return () => listener.remove();
  }, []);
}
