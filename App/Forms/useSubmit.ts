import { useLayoutEffect, useState } from 'react';
import { useUnderWay } from '@/Components/useUnderWay';
import { noticeIn, warningIn } from '@/Data/connection/request';
import { afterSuccess } from '@/Data/mutation';
import { LostAnswer } from '@/Data/RequestError';
import { toldRefusals } from '@/Data/refusals';
import { isRepeated } from '@/Platform/TapGuard';
import {
  type Done,
  type DraftName,
  doneOf,
  noteDone,
  noteUnanswered,
  type Unanswered,
  unansweredOf,
  wasSent,
} from '@/Store/Drafts/unanswered';
import { leave as leaveScreen } from '@/Store/navigation';
import store from '@/Store/store';
import { dialog } from '@/Utilities/dialog';
import { getErrorMessage, getErrorMessageCode } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import { wait } from '@/Utilities/wait';
import { showWork } from '@/Utilities/working';
import type { Form } from './form';
import { stillThere } from './records/stillThere';

/**
 * Sends one request of several under a name: a retry skips those that have succeeded, and gives their answer. A draft
 * remembers them beyond its screen.
 */
export type Step = <A, V>(
  name: string,
  send: (request: { variables: V }) => Promise<A>,
  variables: NoInfer<V>,
) => Promise<A>;

export type Submission<V, A> = {
  /** Its checked values are sent; without a form, what `submit` is called with. */
  form?: Form<V & object>;
  /** The screen's own checks and questions: a text refuses with that message, false stops without one. */
  check?: (values: V) => Verdict | Promise<Verdict>;
  send: (values: V, step: Step) => Promise<A> | A;
  /** A notice that the server sends with the new record takes its place. */
  success?: string | ((answer: A) => string);
  /** Stands in for the server's words when it refuses. */
  failure?: string;
  /**
   * Loads anew what the caller of the screen shows. Runs whatever the server said, also when no answer came: several
   * changes may have been made before one was refused, and a lost answer may have been a success.
   */
  refetch?: () => unknown;
  /** Loads anew what the screen itself shows, where a failure leaves it open: a lost answer may have been a success. */
  reload?: () => unknown;
  /** What the caller does with the new record. A record that comes with a notice isn't for everybody. */
  callback?: (answer: A, notice?: string) => unknown;
  /** The route that the success closes, whatever was opened above it, or where it leads instead. */
  leave?: string | ((answer: A) => void);
  /** For refusals that need more than their message; true when it has dealt with this one. */
  refused?: (error: unknown, values: V) => boolean;
  /** The draft that is sent: who leaves the screen and comes back can't send it again while the answer is due. */
  draft?: DraftName;
  /** Asked before sending again what has had no answer; false where it does no harm when it is done twice. */
  doubt?: Question | false;
  /**
   * What tells this record from the next one, such as a new customer's name and phone: nobody is asked about a record
   * that has none of it in common with the one whose answer was lost.
   */
  marks?: (values: V) => readonly (string | undefined)[];
  /** Shown while it is being sent, such as "作废中...", where no button turns busy. */
  busy?: string;
};

type Question = Parameters<typeof dialog.confirm>[0];

const perhapsDone: Question = {
  title: '上次操作可能已经成功',
  message: '上次提交后没有收到服务器的答复。请先确认结果，以免重复提交。',
  confirm: '仍要提交',
};

type Verdict = string | boolean | void;

const draftsUnderWay = new Set<DraftName | undefined>();

/** A second tap of an impatient thumb comes this soon after a quick success. */
const doubleTap = 500;

function refuses(verdict: unknown) {
  if (typeof verdict === 'string') Toast.fail(verdict);
  return typeof verdict === 'string' || verdict === false;
}

/** Whether these are the marks of two records. */
const areApart = (one: Unanswered, other: Unanswered) =>
  one !== true && other !== true && !one.some((mark) => other.includes(mark));

class Runner<V, A> {
  #submission!: Submission<V, A>;
  #deafUntil = 0;
  #done: Done | undefined;
  #sent: Unanswered = true;
  #unanswered: Unanswered | undefined;
  readonly #onRunning: (running: boolean) => void;

  constructor(onRunning: (running: boolean) => void) {
    this.#onRunning = onRunning;
  }

  follow(submission: Submission<V, A>) {
    this.#submission = submission;
  }

  /** What is refused at once gives no promise, so that no button turns busy for it. */
  submit = (given?: V): Promise<void> | undefined => {
    // The second one of a double tap is no second thought, either, where the connection broke in between.
    if (Date.now() < this.#deafUntil || (this.#unanswered && isRepeated())) return;
    const { form, check, draft } = this.#submission;
    if (draft && draftsUnderWay.has(draft)) {
      Toast.short('正在提交，请稍候');
      return;
    }
    const checked = form?.validateFields();
    if (refuses(checked?.message)) return;
    const values = (checked ? checked.values : given) as V;
    if (form?.canRenew()) {
      const isThere = stillThere();
      return this.#once(() => this.#send(values, () => this.#renewed(form, isThere)));
    }
    const verdict = check?.(values);
    if (refuses(verdict)) return;
    return this.#once(() => this.#send(values, async () => (refuses(await verdict) ? [] : [values])));
  };

  /** What is to be sent of an edited record, once the user's changes lie over what the server has by now. */
  async #renewed(form: Form<V & object>, isThere: () => boolean): Promise<V[]> {
    await form.renew();
    // Its news may show a field or hide one.
    await wait(0);
    const clashes = form.clashes();
    if (clashes.length) {
      const message = `您填写时，同事修改了：\n${clashes.join('\n')}`;
      if (!isThere()) {
        Toast.warn(`您的修改没有保存。${message}`);
        return [];
      }
      if (!(await dialog.confirm({ title: '请确认', message, confirm: '仍要保存' }))) return [];
      form.settle();
    }
    const { message, values } = form.validateFields();
    if (refuses(message) || refuses(await this.#submission.check?.(values as V))) return [];
    return [values as V];
  }

  async #once(work: () => Promise<boolean>) {
    const { draft } = this.#submission;
    let succeeded = false;
    draftsUnderWay.add(draft);
    this.#deafUntil = Number.POSITIVE_INFINITY;
    this.#onRunning(true);
    try {
      succeeded = await work();
    } finally {
      draftsUnderWay.delete(draft);
      this.#deafUntil = succeeded ? Date.now() + doubleTap : 0;
      this.#onRunning(false);
    }
  }

  async #send(values: V, prepare: () => Promise<readonly V[]>) {
    const { success, failure, refetch, callback, leave, refused } = this.#submission;
    let answer: A;
    try {
      const ready = await prepare();
      if (!ready.length) return false;
      values = ready[0]!;
      if (!(await this.#isMeant(values))) return false;
      answer = await this.#request(values);
    } catch (error) {
      if (refused?.(error, values) || toldRefusals.includes(getErrorMessageCode(error))) return false;
      // After a lost answer nobody knows whether it has failed.
      Toast.fail((!(error instanceof LostAnswer) && failure) || getErrorMessage(error));
      return false;
    }

    this.#noteDone(undefined);
    const warning = warningIn(answer);
    const notice = noticeIn(answer);
    if (warning) Toast.warn(warning);
    else if (notice) Toast.fail(notice, '创建成功');
    else if (success)
      Toast.success(typeof success === 'string' ? success : success(answer), { stays: !leave });
    void afterSuccess(refetch && (() => refetch()), answer);
    void afterSuccess(callback && (() => callback(answer, notice)), answer);
    if (typeof leave === 'string') leaveScreen(leave);
    else leave?.(answer);
    return true;
  }

  async #request(values: V) {
    const { send, busy, refetch, reload } = this.#submission;
    const end = busy && showWork(busy);
    const marks = this.#marksOf(values);
    this.#sent = marks;
    this.#noteUnanswered(marks);
    try {
      const answer = await send(values, this.#step);
      this.#noteUnanswered(undefined);
      return answer;
    } catch (error) {
      if (!(error instanceof LostAnswer)) this.#noteUnanswered(undefined);
      // Queries that fail now, too, ask again by themselves once the connection is back.
      void (async () => Promise.all([refetch?.(), reload?.()]))().catch(() => undefined);
      throw error;
    } finally {
      if (end) end();
    }
  }

  /** A draft remembers from the start that an answer is due: the app may end before it comes. */
  #noteUnanswered(unanswered: Unanswered | undefined) {
    const { draft } = this.#submission;
    this.#unanswered = unanswered;
    // Whoever has emptied the draft since is at the next record.
    if (draft && (unanswered || wasSent(store.getState(), draft)))
      store.dispatch(noteUnanswered(draft, unanswered));
  }

  #noteDone(done: Done | undefined) {
    const { draft } = this.#submission;
    this.#done = done;
    if (draft && wasSent(store.getState(), draft)) store.dispatch(noteDone(draft, done));
  }

  /** What was done for the last record isn't done for this one. */
  #answers() {
    const { draft } = this.#submission;
    const done = draft ? doneOf(store.getState(), draft) : this.#done;
    return done && !areApart(done.marks, this.#sent) ? done.answers : {};
  }

  #marksOf = (values: V): Unanswered =>
    this.#submission
      .marks?.(values)
      .filter((mark) => !!mark)
      .map(String) ?? true;

  /** Whether something that has perhaps been done already is to be done once more. */
  async #isMeant(values: V) {
    const { draft, doubt = perhapsDone } = this.#submission;
    const unanswered = draft ? unansweredOf(store.getState(), draft) : this.#unanswered;
    return !unanswered || areApart(unanswered, this.#marksOf(values)) || !doubt || dialog.confirm(doubt);
  }

  #step: Step = async (name, send, variables) => {
    const known = this.#answers();
    if (name in known) return known[name] as Awaited<ReturnType<typeof send>>;
    const answer = await send({ variables });
    this.#noteDone({
      marks: this.#sent, // What is undefined would be gone after a restart.
      answers: { ...this.#answers(), [name]: answer ?? null },
    });
    return answer;
  };
}

/**
 * The one way to send something: checks, sends once however often it is pressed, reports, tells the caller and leaves.
 * After a refusal the form holds all that was typed. `submit` stays the same function, also for a header button.
 */
export function useSubmit<V, A>(submission: Submission<V, A>) {
  const [submitting, setSubmitting] = useState(false);
  const [runner] = useState(() => new Runner<V, A>(setSubmitting));
  useLayoutEffect(() => runner.follow(submission));
  return { submit: runner.submit, submitting: useUnderWay(submitting) };
}
