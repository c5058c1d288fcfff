import { useAskBeforeBack } from '@/Components/useAskBeforeBack';
import { dialog } from '@/Utilities/dialog';
import { useNewest } from '@/Utilities/useNewest';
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
  const newestFailure = useNewest(() => failures[0]);
  useAskBeforeBack(waiting > 0, async (gone) => {
    const failure = newestFailure();
    const areDone = await Promise.race([
      settled().then(() => true),
      new Promise<false>((resolve) => setTimeout(resolve, patience, false)),
    ]);
    // A code that was refused on the way out stays in sight, with its reason.
    const isThrough = () => newestFailure() === failure;
    if (areDone) return isThrough();
    const answered = new AbortController();
    gone.addEventListener('abort', () => answered.abort());
    const answer = dialog.confirm({
      title: '还有编号未处理',
      message: '网络不佳，刚才扫描的编号仍在等待服务器。现在离开，未处理的编号会丢失，需要重新扫描。',
      confirm: '仍要离开',
      cancel: '继续等待',
      gone: answered.signal,
    });
    // The last one may come through while he still reads.
    const mayLeave = await Promise.race([answer, settled().then(isThrough)]);
    answered.abort();
    return mayLeave;
  });
}
