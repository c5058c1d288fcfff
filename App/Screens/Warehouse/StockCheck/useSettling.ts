import { useRef } from 'react';
import { untilAnswered } from '@/Data/connection/untilAnswered';
import type { StockCheckBatchClothFragment } from '@/Data/generated/graphql';
import { tellFailure } from '@/Data/refusals';
import { surely } from '@/Data/surely';
import { useData } from '@/Data/withData';
import { hasDependents, useVoid } from '@/Forms/records/useVoid';
import { useSubmit } from '@/Forms/useSubmit';
import { batchDeleteBatchCloth2, deleteBatchCloth } from '@/Screens/BatchCloths/changeQueries';
import { fetchRollsLeft } from '@/Screens/BatchCloths/queries';
import { dialog } from '@/Utilities/dialog';
import { getErrorMessageCode } from '@/Utilities/errors';
import { heldAmong } from '@/Utilities/heldAmong';
import { noop } from '@/Utilities/noop';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { wait } from '@/Utilities/wait';
import { showWork } from '@/Utilities/working';
import { batchCheckBatchCloths } from '../stockCheckQueries';

/** A roll that isn't where the books place it: found here though booked elsewhere, or not found. */
export type StrayRoll = StockCheckBatchClothFragment & { overchecked: boolean };

type Settled = Record<'voided' | 'counted', readonly StrayRoll[]>;

type Options = {
  stockCheckId: string;
  /** Whether this roll is voided, or else counted. */
  isVoided: (roll: StrayRoll) => boolean;
  count: (id: string) => Promise<unknown>;
  /** Reads both lists anew. */
  refresh: () => Promise<unknown>;
  /** Several were settled at once. */
  onSettled: () => void;
  /** These can't be voided. */
  onPicked: (ids: readonly string[]) => void;
};

/** Settles what a stock check has found: each roll is counted after all, or voided. */
export function useSettling({ stockCheckId, isVoided, count, refresh, onSettled, onPicked }: Options) {
  const change = useData(
    [deleteBatchCloth, batchDeleteBatchCloth2, batchCheckBatchCloths, fetchRollsLeft],
    {},
  );

  const settled = useRef<readonly StrayRoll[]>([]);
  const { voids } = useVoid({
    question: () => ({ title: '请确认', message: `${heldAmong(settled.current)}是否删除该布匹？` }),
    by: change.deleteBatchCloth,
    success: '删除布匹成功',
    blocked: { destroyingType: 'BatchCloth' },
  });

  const { submit: countOne } = useSubmit({
    check: () => dialog.confirm({ title: '请确认', message: '是否盘仓该布匹？' }),
    send: count,
    success: '盘仓成功',
    doubt: false,
  });

  const voidAll = async (rolls: readonly StrayRoll[]) => {
    const ids = rolls.map(({ id }) => id);
    const input = { batchCloths: [{ batchClothCodes: rolls.map(({ code }) => code) }] };
    await surely(change.batchDeleteBatchCloth2, { input }, async () => {
      const left = await change.rollsLeft.ask({ ids });
      return !left.batchClothsMeta.ids.length;
    });
  };

  const { submit } = useSubmit({
    check: ({ voided, counted }: Settled) => {
      // The rolls on screen don't tell which of them are voided.
      const steps = [
        voided.length && `作废 ${voided.length} 匹`,
        counted.length && `盘仓 ${counted.length} 匹`,
      ];
      const message = `${heldAmong(voided)}确定提交批量操作吗？\n${steps.filter(Boolean).join('，')}`;
      return dialog.confirm({ title: '请确认', message, confirm: '确定' });
    },
    async send({ voided, counted }: Settled) {
      // Who may only count would be refused for nothing.
      if (voided.length) await voidAll(voided);
      // A roll counts once, however often it is sent.
      const input = { ids: counted.map(({ id }) => id), stockCheckId };
      await untilAnswered(() =>
        change.batchCheckBatchCloths({ variables: { input }, find: async () => undefined }),
      );
    },
    refused(error, { voided }) {
      // One that is picked keeps all the others, and several would be named one after the other.
      if (getErrorMessageCode(error) === hasDependents) {
        const asked = change.rollsLeft.ask({ ids: voided.map(({ id }) => id), allocating: true });
        void asked.then(({ batchClothsMeta }) => onPicked(batchClothsMeta.ids), noop);
      }
      return false;
    },
    success: '批量操作成功',
    busy: '提交中...',
    callback: onSettled,
    doubt: false,
  });

  /** A colleague's decision turns all of them round: what was to be voided would be counted, and what counts be voided. */
  const areStillSo = async (rolls: readonly StrayRoll[]) => {
    const before = rolls.map(isVoided);
    try {
      await refresh().finally(showWork('加载中...'));
    } catch (error) {
      tellFailure(error);
      return false;
    }
    // Until the answer is drawn.
    await wait(0);
    const are = rolls.every((roll, index) => isVoided(roll) === before[index]);
    if (!are) Toast.warn('同事刚刚审核了该盘点单，请重新确认');
    return are;
  };
  const settle = useNewest(async (roll: StrayRoll) => {
    if (!(await areStillSo([roll]))) return;
    settled.current = [roll];
    void (isVoided(roll) ? voids(roll.id)() : countOne(roll.id));
  });
  return {
    settle,
    async settleAll(rolls: readonly StrayRoll[]) {
      if (!rolls.length || !(await areStillSo(rolls))) return;
      const voided = rolls.filter(isVoided);
      void submit({ voided, counted: rolls.filter((roll) => !voided.includes(roll)) });
    },
  };
}
