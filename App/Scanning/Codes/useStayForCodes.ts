import { usePreventRemove, useRoute } from '@react-navigation/native';
import { useRef } from 'react';
import { useNewest } from '@/Components/useNewest';
import { isOpen, navigator } from '@/Store/navigation';
import { dialog } from '@/Utilities/dialog';
import type { Codes } from './useCodes';

/** The last codes are mostly through before a question could be read. */
const patience = 1500;

/**
 * For screens that book each code at the server: who goes back while some wait for a bad connection is asked first.
 * Those rolls may be on the lorry already, and wouldn't be in the books.
 */
export function useStayForCodes({
  waiting,
  settled,
  failures,
}: Pick<Codes, 'waiting' | 'settled' | 'failures'>) {
  const { key } = useRoute();
  const isLeaving = useRef(false);
  const newestFailure = useNewest(() => failures[0]);
  usePreventRemove(waiting > 0, async ({ data: { action } }) => {
    // A screen that closes by itself, or the end of the session, doesn't wait.
    if (action.type !== 'GO_BACK' && action.type !== 'POP') return navigator.dispatch(action);
    if (isLeaving.current) return;
    isLeaving.current = true;
    const failure = newestFailure();
    const areDone = await Promise.race([
      settled().then(() => true),
      new Promise<false>((resolve) => setTimeout(resolve, patience, false)),
    ]);
    const question = {
      title: '还有编号未处理',
      message: '网络不佳，刚才扫描的编号仍在等待服务器。现在离开，未处理的编号会丢失，需要重新扫描。',
      confirm: '仍要离开',
      cancel: '继续等待',
    };
    // One that was refused on the way out stays in sight, with its reason.
    const leaves = areDone ? newestFailure() === failure : await dialog.confirm(question);
    // It may have closed by itself since: the step back would take the screen below.
    if (leaves && isOpen(key)) navigator.dispatch(action);
    isLeaving.current = false;
  });
}
