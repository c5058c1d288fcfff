import { currentRoute } from '@/Store/navigation';
import { dialog } from '@/Utilities/dialog';
import { events } from '@/Utilities/events';
import { noop } from '@/Utilities/noop';
import { Toast } from '@/Utilities/Toast';
import { LostAnswer, RequestError } from './RequestError';
import { notMeant, type Sender } from './refusals';
import { Upload } from './Upload';

// Who goes back while an answer is due, and fills the form in again, would book twice. So what is sent names itself, and
// the same from another opening of a form waits for that answer and asks, unless it was opened when all was through.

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
  end?: Promise<unknown>;
};

/**
 * A change that was sent. `until` is when its submission was through, which one that was lost or half done never is.
 */
type Sent = {
  name: string;
  sender: Sender;
  submission: Submission;
  since: number;
  until?: number;
  /** The answer to this very request isn't there yet. */
  isDue: boolean;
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

/** Ids, names and codes: who fills a form in again may choose another day, or word his note otherwise. */
function textsIn(value: unknown): string[] {
  if (typeof value === 'string') return !value || /^\d{4}-\d\d-\d\d/.test(value) ? [] : [value];
  if (!value || typeof value !== 'object' || value instanceof Upload) return [];
  return Object.entries(value).flatMap(([key, each]) => (/note|reason/i.test(key) ? [] : textsIn(each)));
}

async function isMeantAgain({ routeKey }: Sender) {
  const title = '上次操作可能已经成功';
  const message = '相同的内容刚才已经提交过。请先确认结果，以免重复提交。';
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
  const name = [change, ...textsIn(variables)].join('\n');
  const whole = underWay.get(sender.routeKey);
  const submission = whole ?? { of: name };
  const pressed = moment();
  const unclear = [...sent].filter(
    (each) =>
      each.name === name &&
      each.submission !== submission &&
      // A screen also sends for those that it opens, such as a list of rolls to cut from: who opens it again is another one.
      (each.sender === sender ? each.isDue : wasDue(each, sender.opened) || wasDue(each, pressed)),
  );
  if (unclear.length && !submission.isMeant) {
    for (const each of unclear) await each.submission.end?.catch(noop);
    // What was refused is no longer there.
    if (unclear.some((each) => sent.has(each)) && !(await isMeantAgain(sender)))
      throw new RequestError('没有提交', notMeant);
  }
  for (const each of unclear) sent.delete(each);

  const now: Sent = { name, sender, submission, since: moment(), isDue: true };
  sent.add(now);
  const [oldest] = sent;
  if (sent.size > 200) sent.delete(oldest!);
  const answer = send()
    .catch((error) => {
      if (!(error instanceof LostAnswer)) sent.delete(now);
      throw error;
    })
    .finally(() => {
      now.isDue = false;
    });
  return whole ? answer : through(submission, answer);
}
