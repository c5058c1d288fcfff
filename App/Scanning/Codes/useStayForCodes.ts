import { useEffect } from 'react';
import { useAskBeforeBack } from '@/Components/useAskBeforeBack';
import store from '@/Store/store';
import { codesWait } from '@/Store/waitingCodes';
import { dialog } from '@/Utilities/dialog';
import { useNewest } from '@/Utilities/useNewest';
import type { Codes } from './useCodes';

/** The last codes are mostly through before a question could be read. */
const patience = 1500;

/**
 * For screens that book each code at the server: who goes back while some wait for a bad connection is asked first.
 * Those rolls may be on the lorry already, and wouldn't be in the books. Where the phone has ended the app meanwhile, they
 * are named when the next such screen opens.
 */
export function useStayForCodes({
  waiting,
  waitingCodes,
  settled,
  failures,
  keepFailure,
}: Pick<Codes, 'waiting' | 'waitingCodes' | 'settled' | 'failures' | 'keepFailure'>) {
  useEffect(() => {
    for (const code of store.getState().waitingCodes.codes)
      keepFailure(code, '应用关闭时仍在等待服务器，请在原单据中重新扫描');
    return () => void store.dispatch(codesWait([]));
  }, []);
  useEffect(() => void store.dispatch(codesWait(waitingCodes)), [waitingCodes]);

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
