import type { Change } from '@/Data/mutation';
import { answersAreShown } from '@/Data/withData';
import { leave as leaveScreen } from '@/Store/navigation';
import { isRed, sends } from '@/Store/press';
import type { Question } from '@/Utilities/dialog';
import { showWork } from '@/Utilities/working';
import type { Take } from '../takes';
import { type Counted, useSubmit } from '../useSubmit';
import { stillThere } from './stillThere';

/** One step of a record on its way, such as its approval. */
export type Action = {
  /** Asked first. Where it has to be looked up what there is to warn of, a function gives it, if anything. */
  question?: Question | (() => Question | undefined | Promise<Question | undefined>);
  /** It can't be taken back. */
  danger?: boolean;
  send: () => Promise<unknown>;
  /** What it takes from something that has an end: see `useSubmit`. */
  takes?: () => Promise<readonly Take[]>;
  /** Left out where the screen itself shows it. */
  success?: string;
  /** The record is gone from its screen, which closes. */
  leaves?: boolean;
  /** What follows at once, as the record stands then; not for who has gone on to something else. */
  next?: () => Action | undefined;
};

type Around = {
  /** The screen of the record. */
  routeKey: string;
  /** Reads the record anew, for steps that have a `next`. */
  refresh?: () => unknown;
  /** How a report names the record to who has left its screen, such as "出仓单 CK20270102-1". */
  record?: string;
  /** The id of the record, where the screen may turn to the next one. */
  shown?: () => string | undefined;
  /** Shown while a step is being sent. */
  busy?: string;
};

/** `send` stands where sending takes more than the input. */
type Step<I> = Omit<Action, 'send'> & ({ input: I; send?: undefined } | { send: Action['send'] });

/**
 * Takes a record a step on, one at a time: asks, sends and reports. A step that was made
 * can't be made again, so that a lost answer leaves no doubt:
 *
 *     const { step, acting } = useActions({ routeKey: route.key });
 *     const receive = step(receiveGoods, { input: { id }, question, success: '确认收货成功' });
 *     <Button title="确认收货" busy={acting} onPress={receive} />
 */
export function useActions({ routeKey, refresh, record, shown, busy = '提交中...' }: Around) {
  const { submit, submitting } = useSubmit<Action, Action>({
    record,
    shown,
    check: async ({ question, danger }: Action) => {
      const isThere = stillThere(shown);
      // The menu in which the step was touched has closed: on a slow line nothing else tells that something comes.
      const look = async () => (typeof question === 'function' ? question() : question);
      const asked = await look().finally(showWork('加载中...'));
      return isThere() && (!asked || { danger, ...asked });
    },
    takes: ({ takes }) => takes?.() ?? [],
    send: async (action) => {
      await action.send();
      return action;
    },
    success: ({ success }) => success,
    next: async ({ next }) => {
      if (!next) return undefined;
      await refresh?.();
      await answersAreShown();
      return next();
    },
    leave: ({ leaves }) => leaves && leaveScreen(routeKey),
    doubt: false,
    busy,
  });
  const step = <I, A>(by: Change<A, { input: I }>, made: Step<NoInfer<I>> & NoInfer<Counted<A>>) => {
    const { send = () => by({ variables: { input: (made as { input: I }).input } }) } = made;
    return sends(by.change, () => submit({ danger: isRed(by), ...made, send }));
  };
  return { step, act: submit, acting: submitting };
}
