import { usePreventRemove, useRoute } from '@react-navigation/native';
import { useRef } from 'react';
import { isOpen, navigator } from '@/Store/navigation';
import { dialog } from '@/Utilities/dialog';

/** Asks who goes back while that costs work. A screen that closes by itself isn't held up. */
export function useAskBeforeBack(costsWork: boolean, question: Parameters<typeof dialog.confirm>[0]) {
  const { key } = useRoute();
  const isAsking = useRef(false);
  usePreventRemove(costsWork, async ({ data: { action } }) => {
    if (action.type !== 'GO_BACK' && action.type !== 'POP') return navigator.dispatch(action);
    if (isAsking.current) return;
    isAsking.current = true;
    const leaves = await dialog.confirm(question);
    isAsking.current = false;
    // It may have closed by itself meanwhile: the step back would take the screen below.
    if (leaves && isOpen(key)) navigator.dispatch(action);
  });
}
