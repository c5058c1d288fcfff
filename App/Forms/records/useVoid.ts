import { useRef } from 'react';
import type { Change } from '@/Data/mutation';
import { LostAnswer } from '@/Data/RequestError';
import { type Owned, sends } from '@/Store/press';
import { dialog, type Question } from '@/Utilities/dialog';
import { getErrorMessage, getErrorMessageCode } from '@/Utilities/errors';
import { showWork } from '@/Utilities/working';
import { type Submission, useSubmit } from '../useSubmit';
import { type Blocked, showBlockers } from './showBlockers';
import { stillThere } from './stillThere';

/** The server's number for a void that other records stand in the way of. */
export const hasDependents = 40003;

/** How the server says, without a number, that there is no such record anymore. */
const isGone = (error: unknown) => /找不到|没有相匹配|不存在|已被?(删除|作废)/.test(getErrorMessage(error));

/** What the queries of such records tell of their rolls. */
export type LinkedRolls = {
  batchClothsMeta?: { counts: number } | null;
  batchCloths?: { totalBalanceQuantitySummary: { format?: string | null } | null } | null;
  /** Those of them that are held for something, which would miss them. */
  held?: { counts: number } | null;
  /** What isn't voided with the record, or what becomes of it, such as "2 笔杂费不会作废". */
  stays?: string;
};

type Voiding<A> = Pick<Submission<string, A>, 'success' | 'leave' | 'busy' | 'record' | 'shown'> & {
  /** A function where it depends on the record, or on what others have done with it. */
  question: Question | ((id: string) => Question | Promise<Question>);
  /**
   * The rolls linked to the record, which is called `of`: the user says whether they are voided with it. They are
   * looked up when he asks for the void, since a colleague may have entered more. `come` says how they belong to it.
   */
  rolls?: { of: string; come?: string; look: () => Promise<LinkedRolls> };
  /** What leads to the records in the way; `id` only when it isn't that of the voided record itself. */
  blocked?: Omit<Blocked, 'id'> & { id?: string };
};

type By<A> =
  /** The change that voids it, given the record's id. */
  | { by: Change<A, any>; send?: undefined }
  /** Where the change takes more than the id. */
  | { by: Pick<Change<A, any>, 'change'>; send: (id: string, withBatchCloths: boolean) => Promise<A> };

/**
 * Asks, voids a record, and after a refusal shows the way to the records that keep it. A screen of that record gives
 * `leave: route.key`; one above it takes it along: `leave: () => leave(route.key, 1)`.
 *
 *     const { voids } = useVoid({ question, by: deleteOrder, success: '作废成功', leave: route.key });
 *     <Button title="作废" onPress={voids(order)} />
 */
export function useVoid<A>(voiding: Voiding<A> & By<A>) {
  const { question: asked, rolls, shown, blocked, by, ...submission } = voiding;
  const { send = (id: string) => (by as Change<A, any>)({ variables: { input: { id } } }) } = voiding;
  const withRolls = useRef(false);
  /** The record whose void has had no answer. */
  const unanswered = useRef<string>(undefined);
  const ask = async (id: string): Promise<boolean> => {
    withRolls.current = false;
    const isThere = stillThere(shown);
    const question = typeof asked === 'function' ? await asked(id) : asked;
    const linked = rolls && (await rolls.look().finally(showWork('加载中...')));
    if (!isThere()) return false;
    // Not every server tells how many there are.
    const isUnknown = linked?.batchClothsMeta === null;
    const count = linked?.batchClothsMeta?.counts;
    const withStaying = (message?: string) => [message, linked?.stays].filter(Boolean).join('\n');
    if (!rolls || !(count || isUnknown))
      return dialog.confirm({ ...question, message: withStaying(question.message), danger: true });
    const total = linked?.batchCloths?.totalBalanceQuantitySummary?.format ?? '';
    const held = linked?.held?.counts ? `其中 ${linked.held.counts} 匹已预占，` : '';
    const own = `当前${rolls.of}${rolls.come ?? '已关联'}`;
    const answer = await dialog.choose({
      title: question.title,
      message: withStaying(
        count
          ? `${own} ${count} 匹布共计 ${total}，${held}是否需要同步作废相关布匹数据？`
          : `${own}的布匹是否需要同步作废？`,
      ),
      answers: [
        ['否', false],
        ['是', true],
      ],
      cancel: '取消作废',
      danger: true,
    });
    // While the question stood there, a colleague may have gone on scanning.
    if (answer === true && (await rolls.look()).batchClothsMeta?.counts !== count) return ask(id);
    withRolls.current = answer === true;
    return answer !== undefined;
  };
  const { submit, submitting } = useSubmit<string, A>({
    busy: '正在作废...',
    doubt: false,
    ...submission,
    shown,
    takes: () => [],
    check: ask,
    async send(id: string) {
      try {
        return await send(id, withRolls.current);
      } catch (error) {
        // The first request has voided the record, then.
        if (unanswered.current === id && isGone(error)) return undefined as A;
        if (error instanceof LostAnswer) unanswered.current = id;
        throw error;
      }
    },
    refused(error, id, isThere) {
      if (!blocked || !isThere || getErrorMessageCode(error) !== hasDependents) return false;
      void showBlockers({ id, ...blocked, ...(withRolls.current && { withBatchCloths: true }) });
      return true;
    },
  });
  return {
    /** For who only knows its id, those named on the page's own record are its owners. */
    voids: (record: string | ({ id: string } & Owned)) =>
      typeof record === 'string'
        ? sends(by.change, () => submit(record))
        : sends(by.change, () => submit(record.id), { record }),
    voiding: submitting,
  };
}
