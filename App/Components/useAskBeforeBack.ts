import { usePreventRemove, useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { isOpen, navigator } from '@/Store/navigation';

/** The open questions, by the keys of the screens: each asks one at a time. */
const asked = new Map<string, AbortController>();

/**
 * Asks who goes back while that costs work; `ask` tells whether he may, and takes its question back once the screen is
 * gone. A screen that closes by itself, or with the end of the session, isn't held up.
 */
export function useAskBeforeBack(costsWork: boolean, ask: (gone: AbortSignal) => Promise<boolean>) {
  const { key } = useRoute();
  useEffect(() => () => asked.get(key)?.abort(), [key]);
  usePreventRemove(costsWork, async ({ data: { action } }) => {
    if (action.type !== 'GO_BACK' && action.type !== 'POP') return navigator.dispatch(action);
    if (asked.has(key)) return;
    const asking = new AbortController();
    asked.set(key, asking);
    // The screen may have closed by itself since: the step back would take the one below.
    if ((await ask(asking.signal)) && isOpen(key)) navigator.dispatch(action);
    asked.delete(key);
  });
}
