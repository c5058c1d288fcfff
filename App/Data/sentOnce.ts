import { currentRoute } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { dialog } from '@/Utilities/dialog';
import { events } from '@/Utilities/events';
import { noop } from '@/Utilities/noop';
import { Toast } from '@/Utilities/Toast';
import { LostAnswer, RequestError } from './RequestError';
import { notMeant, type Sender } from './refusals';
import { Upload } from './Upload';

// Who goes back while an answer is due, and fills the form in again, would book twice. So what is sent names itself, and
// the same from another opening of a form waits for that answer and asks, unless all was through by then, or the user had
// seen what became of it. Another figure is another booking.

/** Whether it counts twice when it is sent twice. All other changes set what is there; a picture too many harms nobody. */
export const addsUp = (change: string) =>
  /^(create(?!OrUpdate|Attachment)|batchCreate|bulkCreate|(use|assign)Deposit$|passProduction$|receiveRawCloths|batchPutInto|update\w+ItemStock$)|[dD]ivide/.test(
    change,
  );

/** All that one press sends: it is through once every request has succeeded. */
type Submission = {
  /** The form, or the draft: another try may complete what was half done. */
  of: unknown;
  /** The user has just said that he wants to send it again. */
  isMeant?: boolean;
  /** What he has entered, in his words, such as "金额：100". */
  entered?: string;
  end?: Promise<unknown>;
};

/**
 * A change that was sent. `until` is when its submission was through, or when the user saw what had become of one that was
 * lost or half done.
 */
type Sent = {
  change: string;
  texts: readonly string[];
  figures: readonly number[];
  sender: Sender;
  submission: Submission;
  at: Date;
  since: number;
  until?: number;
  /** When this very request has ended: with an answer, or without. */
  ended?: number;
};

const sent = new Set<Sent>();
events.on('sessionChanged', () => sent.clear());

/** What is being sent, by the keys of its screens. */
const underWay = new Map<string | undefined, Submission>();
export const isSubmitting = (routeKey: string) => underWay.has(routeKey);

/** Whether an answer got lost on that screen: nobody knows what has become of what was sent. */
export const isUnclear = (routeKey: string) =>
  [...sent].some(({ sender, until }) => sender.routeKey === routeKey && !until);

let moments = 0;
/** Tells what came first, also within a millisecond. */
export const moment = () => ++moments;

async function through<R>(submission: Submission, end: Promise<R>): Promise<R> {
  submission.end = end;
  const answer = await end;
  for (const each of sent) if (each.submission.of === submission.of) each.until ??= moment();
  return answer;
}

/** Counts all that the screen sends meanwhile as one. */
export async function together<R>(
  submission: Submission,
  routeKey: string | undefined,
  work: () => Promise<R>,
) {
  underWay.set(routeKey, submission);
  try {
    return await through(submission, work());
  } finally {
    if (underWay.get(routeKey) === submission) underWay.delete(routeKey);
  }
}

/** Ids, names, codes and figures: who fills a form in again may choose another day, or word his note otherwise. */
function contentsOf(value: unknown): (string | number)[] {
  if (typeof value === 'number') return value ? [value] : [];
  if (typeof value === 'string') return !value || /^\d{4}-\d\d-\d\d/.test(value) ? [] : [value];
  if (!value || typeof value !== 'object' || value instanceof Upload) return [];
  return Object.entries(value).flatMap(([key, each]) => (/note|reason/i.test(key) ? [] : contentsOf(each)));
}

const isWithin = (some: readonly number[], all: readonly number[]) => some.every((one) => all.includes(one));

/** What a change makes or moves: `createReceivableItem` a `ReceivableItem`. */
const kindOf = (change: string) => change.replace(/^(batch(?=[A-Z])|bulk)?[A-Z]?[a-z]+/, '');

type Shown = { __typename?: string; id?: string; nodes?: readonly Shown[] };

const screenOf = ({ routeKey = '' }: Sender) => routeKey.split('-')[0];

/**
 * The user sees an answer that was asked for at that `moment`. A list of its kind, and the record to which it belongs, tell
 * him what has become of a change whose answer was lost. The form that sends it, opened anew, shows too little of them.
 */
export function noteSeen(answer: object, asked: number, by: Sender) {
  for (const each of sent) {
    if (each.until || !each.ended || each.ended > asked || screenOf(each.sender) === screenOf(by)) continue;
    const kind = kindOf(each.change);
    const isKnown = (Object.values(answer) as (Shown | null)[]).some(
      (shown) =>
        [`${kind}Page`, `${kind.replace(/s$/, '')}Page`].includes(shown?.__typename ?? '') ||
        (shown?.nodes ?? [shown]).some(
          (record) => !!record?.id && kind.startsWith(record.__typename!) && each.texts.includes(record.id),
        ),
    );
    if (isKnown) each.until = moment();
  }
}

async function isMeantAgain({ routeKey }: Sender, { at, submission: { entered } }: Sent) {
  const title = '上次操作可能已经成功';
  const what = entered ? `（${entered}）` : '';
  const message = `${formatDate(at, 'HH:mm')} 已经提交过相同的内容${what}。请先确认结果，以免重复提交。`;
  if (!routeKey || currentRoute()?.key === routeKey)
    return dialog.confirm({ title, message, confirm: '仍要提交' });
  Toast.warn(`没有提交。${title}，请先确认结果。`);
  return false;
}

const wasDue = ({ since, until = Number.POSITIVE_INFINITY }: Sent, at = 0) => since < at && at < until;

/** Sends what adds up; rejects when the user finds that it has been done already. */
export async function sendOnce<R>(
  change: string,
  variables: unknown,
  sender: Sender,
  send: () => Promise<R>,
): Promise<R> {
  if (!addsUp(change)) return send();
  const contents = contentsOf(variables);
  const texts = contents.filter((each) => typeof each === 'string');
  const figures = contents.filter((each) => typeof each === 'number');
  // The second time a figure may be left out, such as the number of rolls beside their length.
  const isSame = (each: Sent) =>
    each.change === change &&
    each.texts.join('\n') === texts.join('\n') &&
    (isWithin(figures, each.figures) || isWithin(each.figures, figures));
  const whole = underWay.get(sender.routeKey);
  const submission = whole ?? { of: [change, ...contents].join('\n') };
  const pressed = moment();
  const unclear = [...sent].filter(
    (each) =>
      isSame(each) &&
      each.submission !== submission &&
      // A screen also sends for those that it opens, such as a list of rolls to cut from: who opens it again is another one.
      (each.sender === sender ? !each.ended : wasDue(each, sender.opened) || wasDue(each, pressed)),
  );
  if (unclear.length && !submission.isMeant) {
    for (const each of unclear) await each.submission.end?.catch(noop);
    // What was refused is no longer there.
    const last = unclear.findLast((each) => sent.has(each));
    if (last && !(await isMeantAgain(sender, last))) throw new RequestError('没有提交', notMeant);
  }
  for (const each of unclear) sent.delete(each);

  const now: Sent = { change, texts, figures, sender, submission, at: new Date(), since: moment() };
  sent.add(now);
  const [oldest] = sent;
  if (sent.size > 200) sent.delete(oldest!);
  const answer = send()
    .catch((error) => {
      if (!(error instanceof LostAnswer)) sent.delete(now);
      throw error;
    })
    .finally(() => {
      now.ended = moment();
    });
  return whole ? answer : through(submission, answer);
}
