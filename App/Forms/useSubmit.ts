import { NavigationRouteContext } from '@react-navigation/native';
import { use, useLayoutEffect, useState } from 'react';
import { useUnderWay } from '@/Components/useUnderWay';
import { noticeIn, warningIn } from '@/Data/connection/request';
import { afterSuccess } from '@/Data/mutation';
import { ifKnown, LostAnswer } from '@/Data/RequestError';
import { toldRefusals } from '@/Data/refusals';
import { together } from '@/Data/sentOnce';
import { sameSignIn } from '@/Data/session';
import { isRepeated } from '@/Platform/TapGuard';
import type { DraftName, Unanswered } from '@/Store/Drafts/unanswered';
import { leave as leaveScreen } from '@/Store/navigation';
import type { SaySendsOrSendsHere } from '@/Store/press';
import { formatDate } from '@/Utilities/dates';
import { dialog, type Question } from '@/Utilities/dialog';
import { getErrorMessage, getErrorMessageCode } from '@/Utilities/errors';
import { events } from '@/Utilities/events';
import { noop } from '@/Utilities/noop';
import type { Numeric } from '@/Utilities/numbers';
import { sameValue } from '@/Utilities/sameValue';
import { Toast } from '@/Utilities/Toast';
import type { Taking } from '@/Utilities/taking';
import { wait } from '@/Utilities/wait';
import { showWork } from '@/Utilities/working';
import type { Checked, Form } from './form';
import { noteHalfDone } from './halfDone';
import { LastTry, type Step } from './lastTry';
import { stillThere } from './records/stillThere';
import { sendFields } from './sentFields';
import { type Asks, questionOf, recount, type Summed, summed, type Take } from './takes';

export type Submission<V, A> = {
  /** The checked values of this form are sent; without a form, what `submit` is called with. */
  form?: Form<V & object>;
  /**
   * The screen's own checks: a text refuses with that message, false stops without one; `at` names the field to point at. A
   * question is asked, but only of who is still there. An edited record is checked as it is by then.
   */
  check?: (values: V) => Verdict | Promise<Verdict>;
  /** How who has left the screen knows the record again that a report is about, such as "订单 20270102-1". */
  record?: string;
  /** The id of the record now on the screen, where that may turn to the next one. */
  shown?: () => string | undefined;
  send: (values: V, step: Step) => Promise<A> | A;
  /** A notice that the server sends with the new record takes its place. */
  success?: string | ((answer: A) => string | undefined);
  /** Stands in for the server's words when it refuses. */
  failure?: string;
  /**
   * Looks anew, after a failure, at what the screen holds beside its queries, such as scanned rolls: a lost answer may have
   * been a success.
   */
  reload?: (refusal: unknown) => unknown;
  /** What the caller does with the new record. A record that comes with a notice isn't for everybody. */
  callback?: (answer: A, notice?: string) => unknown;
  /**
   * The route that the success closes, whatever was opened above it, or where it leads instead. A form closes its own,
   * unless told otherwise: `false` stays.
   */
  leave?: string | false | ((answer: A) => void);
  /**
   * For refusals that need more than their message; true when it has dealt with this one. A window about it opens only
   * where the user `isThere` to see it above its record.
   */
  refused?: (error: unknown, values: V, isThere: boolean) => boolean;
  /** What is sent right after a success, without another press. */
  next?: (answer: A) => Promise<V | undefined>;
  /** The draft that is sent: who leaves the screen and comes back can't send it again while the answer is due. */
  draft?: DraftName;
  /**
   * Asked before sending again what has had no answer; false where it does no harm when it is done twice, as with a form
   * that reads its record anew.
   */
  doubt?: Question | false;
  /**
   * What tells this record from the next one, such as a new customer's name and phone: nobody is asked about a record
   * that has none of it in common with the one whose answer was lost.
   */
  marks?: (values: V) => readonly (string | undefined)[];
  /**
   * What is taken from a plan, a stock, a bill or whatever else has an end. It is read right before sending, so that nobody
   * takes more than there is without being asked, and once more after the success, for two in the same moment.
   */
  takes?: (values: V) => Promise<readonly Take[]> | readonly Take[];
  /** Its question, where that has words of its own. */
  asks?: Asks;
  /** Shown while it is being sent, such as "作废中...", where no button turns busy. */
  busy?: string;
  /** One is typed after another, the next while the last is on its way: it may be sent as soon as that has come through. */
  inRow?: boolean;
};

/** An answer bears the name of its change: who sends one that takes something doesn't compile without `takes`. */
export type Counted<A> = [A extends unknown ? Extract<keyof A, Taking> : never] extends [never]
  ? unknown
  : { takes: object };

/** `last`: what was sent, and when, where that is known. */
const perhapsDone = (last = '上次提交'): Question => ({
  title: '上次操作可能已经成功',
  message: `${last}后没有收到服务器的答复。请先确认结果，以免重复提交。`,
  confirm: '仍要提交',
});

/** What is wrong, and the field in which that can be put right. */
export type Misfit = { at: string | undefined; message: string };

type Judgement = string | boolean | void | Misfit;
type Verdict = Judgement | Question;

/** What is to be sent, with all that has to be asked before; nothing where a check has refused it. */
type Ready<V> = { values: V; questions: readonly Question[] } | undefined;

const underWay = new Set<DraftName | undefined>();

/** A second tap of an impatient thumb comes this soon after a quick success. */
const doubleTap = 500;

/** Whoever leaves a question open for so long, in milliseconds, agrees to what may no longer hold. */
const calledAway = 20_000;

/** Whether a second one who takes it in the same moment would be noticed. */
const isCounted = ({ left, documents }: Summed) => left != null || documents !== undefined;

const standing = ({ left, news }: Summed) => [left, news];

const isQuestion = (verdict: Verdict): verdict is Question =>
  typeof verdict === 'object' && !('at' in verdict);

/** The first field that breaks a rule. */
const misfitIn = (checked?: Checked<any>): Misfit | undefined =>
  checked?.errors && { at: Object.keys(checked.errors)[0], message: checked.message };

/** Where and by whom something was sent: when the answer comes, the user may be anywhere, even another user. */
type Place = {
  isThere: () => boolean;
  isSignedIn: () => boolean;
  /** Names the record to who is elsewhere. */
  tell: (text: string) => string;
};

function placeOf({ shown, record }: Pick<Submission<any, any>, 'shown' | 'record'>): Place {
  const isThere = stillThere(shown);
  const tell = (text: string) =>
    isThere() || !record || text.includes(record) ? text : `${record}：${text}`;
  return { isThere, isSignedIn: sameSignIn(), tell };
}

class Runner<V, A> {
  #submission!: Submission<V, A>;
  #deafUntil = 0;
  readonly #lastTry = new LastTry(() => this.#submission.draft);
  /** What was left when the user was last asked: nobody is told twice that a colleague has taken some. */
  readonly #told = new Map<string, Numeric>();
  #last: string | undefined;
  readonly #routeKey: string;
  readonly #onRunning: (running: boolean) => void;

  constructor(routeKey: string, onRunning: (running: boolean) => void) {
    this.#routeKey = routeKey;
    this.#onRunning = onRunning;
  }

  follow(submission: Submission<V, A>) {
    this.#submission = submission;
  }

  /** What is refused at once gives no promise, so that no button turns busy for it. */
  submit = (given?: V): Promise<void> | undefined => {
    const { form, draft, inRow } = this.#submission;
    const isNext = inRow && Number.isFinite(this.#deafUntil) && !isRepeated();
    // The second tap of a double one is no second thought, either, where the connection broke in between.
    if ((Date.now() < this.#deafUntil && !isNext) || (this.#lastTry.isUnanswered() && isRepeated())) return;
    if (draft && underWay.has(draft)) {
      Toast.short('正在提交，请稍候');
      return;
    }
    const checked = form?.validateFields();
    if (this.#refuses(misfitIn(checked))) return;
    const values = (checked ? checked.values : given) as V;
    const place = placeOf(this.#submission);
    if (form?.canRenew()) return this.#once(() => this.#send(values, place, this.#renewed(form)));
    const verdict = this.#judge(values);
    if (!(verdict instanceof Promise) && !isQuestion(verdict) && this.#refuses(verdict)) return;
    return this.#once(() => this.#send(values, place, this.#heard(values, verdict)));
  };

  /** What a check throws, such as that a text is no number, refuses, too. */
  #judge(values: V) {
    try {
      return this.#submission.check?.(values);
    } catch (error) {
      return getErrorMessage(error);
    }
  }

  /** Says what is wrong, and points at the field where that can be put right. */
  #refuses(verdict: Judgement) {
    const { at, message } = typeof verdict === 'object' ? verdict : { at: undefined, message: verdict };
    if (typeof message === 'string') {
      this.#submission.form?.point(at);
      Toast.fail(message);
    }
    return typeof message === 'string' || message === false;
  }

  async #once(work: () => Promise<boolean>) {
    const { draft } = this.#submission;
    let succeeded = false;
    underWay.add(draft);
    this.#deafUntil = Number.POSITIVE_INFINITY;
    this.#onRunning(true);
    try {
      succeeded = await work();
    } finally {
      underWay.delete(draft);
      this.#deafUntil = succeeded ? Date.now() + doubleTap : 0;
      this.#onRunning(false);
    }
  }

  async #heard(
    values: V,
    verdict: Verdict | Promise<Verdict>,
    questions: readonly Question[] = [],
  ): Promise<Ready<V>> {
    const said = await verdict;
    if (isQuestion(said)) return { values, questions: [said, ...questions] };
    return this.#refuses(said) ? undefined : { values, questions };
  }

  /** One press opens one window, whatever there is to be asked: in the words of the first question. */
  async #agreesTo(questions: readonly Question[], { isThere, tell }: Place) {
    if (!questions.length) return true;
    const message = questions.flatMap((question) => question.message || []).join('\n');
    const question: Question = Object.assign({}, ...questions.toReversed(), { message });
    if (!isThere()) {
      Toast.warn(tell(`没有提交。${message || (question.title ?? '')}`));
      return false;
    }
    const isMeant = await dialog.confirm(question);
    // What a colleague has done meanwhile is news for the screens behind, too.
    if (!isMeant && questions.some(({ isNews }) => isNews)) events.emit('changed');
    return isMeant;
  }

  /**
   * What is taken, as it stands by now. A step that was done before something was refused has taken its part. A server that
   * doesn't know what is asked here stops nobody's work.
   */
  async #taken(values: V, read: Submission<V, A>['takes']): Promise<readonly Summed[]> {
    const takes = (await ifKnown(() => read?.(values))) ?? [];
    const { steps } = this.#lastTry.doneFor(this.#marksOf(values));
    return summed(takes.filter(({ step }) => !step || !(step in steps))).map((take) => ({
      ...take,
      seen: take.seen == null ? undefined : (this.#told.get(take.id) ?? take.seen),
    }));
  }

  /** Gives what is taken once the user agrees to all that he is asked; nothing where it can't be taken any more. */
  async #agreed({ values, questions }: NonNullable<Ready<V>>, doubt: Question | false, place: Place) {
    const { takes, asks, busy } = this.#submission;
    for (let before: readonly Summed[] | undefined; ; ) {
      const taken = await this.#taken(values, takes).finally(busy ? showWork('加载中...') : noop);
      const refusal = taken.find((take) => take.refusal)?.refusal;
      // The screens behind still show it as it was.
      if (refusal) events.emit('changed');
      const less = questionOf(taken, asks);
      for (const { id, left } of taken) this.#told.set(id, left);
      if (this.#refuses(refusal || true)) return undefined;
      // Nobody is asked twice where that tells him nothing new.
      if (before && (!less || sameValue(taken.map(standing), before.map(standing)))) return taken;
      const asked = Date.now();
      if (!(await this.#agreesTo([doubt || [], questions, less ?? []].flat(), place))) return undefined;
      if (Date.now() - asked < calledAway) return taken;
      before = taken;
    }
  }

  /** Lays the user's changes over what the server has of the edited record by now. */
  async #renewed(form: Form<V & object>): Promise<Ready<V>> {
    try {
      await form.renew();
    } catch (error) {
      // A record that a colleague has voided still stands on the screen behind.
      events.emit('changed');
      throw error;
    }
    // What a colleague has changed may show a field or hide one.
    await wait(0);
    const clashes = form.clashes();
    const message = `您填写时，同事修改了：\n${clashes.join('\n')}`;
    const changed = clashes.length ? [{ title: '请确认', message, confirm: '仍要保存', isNews: true }] : [];
    const checked = form.validateFields();
    if (this.#refuses(misfitIn(checked))) return undefined;
    const values = checked.values as V;
    return this.#heard(values, this.#submission.check?.(values), changed);
  }

  /** `ready` may give newer values to be sent. */
  async #send(values: V, place: Place, ready: Promise<Ready<V>>): Promise<boolean> {
    const { form, success, failure, callback, refused, next, check, draft, takes } = this.#submission;
    const { leave = form && this.#routeKey } = this.#submission;
    const { isThere, isSignedIn, tell } = place;
    let answer: A;
    let taken: readonly Summed[];
    try {
      const passed = await ready;
      if (!passed) return false;
      values = passed.values;
      const doubt = this.#doubtOf(values);
      const agreed = await this.#agreed(passed, doubt, place);
      if (!agreed || !isSignedIn()) return false;
      taken = agreed;
      form?.settle();
      answer = await this.#request(values, isSignedIn, !!doubt);
      if (!isSignedIn()) return false;
    } catch (error) {
      if (!isSignedIn() || refused?.(error, values, isThere())) return false;
      if (toldRefusals.includes(getErrorMessageCode(error))) return false;
      // After a lost answer nobody knows whether it has failed.
      const reason = (!(error instanceof LostAnswer) && failure) || getErrorMessage(error);
      const made = Object.values(this.#lastTry.doneFor(this.#marksOf(values)).steps)
        .map(({ name }) => name)
        .join('、');
      if (!draft) noteHalfDone(this.#routeKey, made);
      Toast.fail(tell(made ? `${made}已保存，但没有全部完成：${reason}` : reason));
      return false;
    }

    this.#lastTry.end();
    this.#told.clear();
    noteHalfDone(this.#routeKey, '');
    const warning = warningIn(answer);
    const notice = noticeIn(answer);
    const told = typeof success === 'function' ? success(answer) : success;
    if (warning) Toast.warn(tell(warning));
    else if (notice) Toast.fail(tell(notice), '创建成功');
    else if (told) Toast.success(tell(told), { stays: !leave });
    void afterSuccess(callback && (() => callback(answer, notice)), answer);
    if (takes && taken.some(isCounted)) void recount(taken, () => takes(values), isSignedIn).catch(noop);
    if (typeof leave === 'string') leaveScreen(leave);
    else if (leave) leave(answer);

    const following = await afterSuccess(next, answer);
    if (following !== undefined && isThere() && isSignedIn())
      await this.#send(following, place, this.#heard(following, check?.(following)));
    return true;
  }

  async #request(values: V, isSignedIn: () => boolean, isMeant: boolean) {
    const { form, send, busy, draft } = this.#submission;
    const end = busy && showWork(busy);
    const marks = this.#marksOf(values);
    this.#lastTry.begin(marks);
    const step = this.#lastTry.stepFor(marks, isSignedIn);
    try {
      const entered = form?.entered();
      this.#last = `${formatDate(new Date(), 'HH:mm')} 提交${entered ? `（${entered}）` : ''}`;
      const submission = { of: draft ?? this, isMeant, entered };
      const answer = await together(submission, this.#routeKey, async () =>
        form ? sendFields(form.toSend(), values as V & object, (own) => send(own, step)) : send(values, step),
      );
      this.#lastTry.hear(isSignedIn());
      return answer;
    } catch (error) {
      if (!(error instanceof LostAnswer)) this.#lastTry.hear(isSignedIn());
      if (isSignedIn()) this.#lookAnew(error);
      throw error;
    } finally {
      if (end) end();
    }
  }

  /** What was refused, also by a look before it was sent, may no longer be as the screens show it. */
  #lookAnew(refusal: unknown) {
    const { reload } = this.#submission;
    events.emit('changed');
    void (async () => reload?.(refusal))().catch(noop);
  }

  #marksOf = (values: V): Unanswered =>
    this.#submission
      .marks?.(values)
      .filter((mark) => !!mark)
      .map(String) ?? true;

  /** What is asked where it has perhaps been done already. */
  #doubtOf(values: V): Question | false {
    const { form, doubt = !form?.canRenew() && perhapsDone(this.#last) } = this.#submission;
    return this.#lastTry.isUnclear(this.#marksOf(values)) && doubt;
  }
}

/**
 * The one way to send something: checks, sends once however often it is pressed, reports, tells the caller and leaves.
 * After a refusal the form holds all that was typed. `submit` stays the same function, also for a header button.
 */
export function useSubmit<V, A>(submission: Submission<V, A> & Counted<A>) {
  const [submitting, setSubmitting] = useState(false);
  const route = use(NavigationRouteContext);
  const [runner] = useState(() => new Runner<V, A>(route?.key ?? '', setSubmitting));
  useLayoutEffect(() => runner.follow(submission));
  return {
    form: submission.form,
    submit: runner.submit as (given?: V) => SaySendsOrSendsHere | undefined,
    submitting: useUnderWay(submitting),
  };
}
