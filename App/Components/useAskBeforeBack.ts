import { usePreventRemove, useRoute } from '@react-navigation/native';
import { useEffect, useRef } from 'react';
import { isOpen, navigator } from '@/Store/navigation';

/**
 * Asks who goes back while that costs work; `ask` tells whether he may, and takes its question back once the screen is
 * gone. A screen that closes by itself, or with the end of the session, isn't held up.
 */
export function useAskBeforeBack(costsWork: boolean, ask: (gone: AbortSignal) => Promise<boolean>) {
  const { key } = useRoute();
  const asking = useRef<AbortController>(undefined);
  useEffect(() => () => asking.current?.abort(), []);
  usePreventRemove(costsWork, async ({ data: { action } }) => {
    if (action.type !== 'GO_BACK' && action.type !== 'POP') return navigator.dispatch(action);
    if (asking.current) return;
    asking.current = new AbortController();
    // It may have closed by itself since: the step back would take the screen below.
    if ((await ask(asking.current.signal)) && isOpen(key)) navigator.dispatch(action);
    asking.current = undefined;
  });
}
