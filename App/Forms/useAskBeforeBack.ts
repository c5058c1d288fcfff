import { usePreventRemove, useRoute } from '@react-navigation/native';
import { useRef } from 'react';
import { isOpen, navigator } from '@/Store/navigation';

/**
 * Asks who goes back while that costs work; `ask` tells whether he may. A screen that closes by itself, or with the end of
 * the session, isn't held up.
 */
export function useAskBeforeBack(costsWork: boolean, ask: () => Promise<boolean>) {
  const { key } = useRoute();
  const isAsking = useRef(false);
  usePreventRemove(costsWork, async ({ data: { action } }) => {
    if (action.type !== 'GO_BACK' && action.type !== 'POP') return navigator.dispatch(action);
    if (isAsking.current) return;
    isAsking.current = true;
    // It may have closed by itself since: the step back would take the screen below.
    if ((await ask()) && isOpen(key)) navigator.dispatch(action);
    isAsking.current = false;
  });
}
