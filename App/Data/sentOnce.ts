import { currentRoute } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { dialog } from '@/Utilities/dialog';
import { events } from '@/Utilities/events';
import { noop } from '@/Utilities/noop';
import { Toast } from '@/Utilities/Toast';
import { addedBy } from './additions';
import { areAlike, type Contents, contentsOf } from './contents';
import { LostAnswer, RequestError } from './RequestError';
import { notMeant, type Sender } from './refusals';

// Who goes back while an answer is due, or after it got lost, and fills the form in again, would book twice. So a change is
// in doubt from the moment that it is sent until its user knows what has become of it, and who sends the same from another
// opening of a form is asked first.

/** A change that was sent, and may have been made. */
export type Doubt = {
  change: string;
  contents: Contents;
  sender: Sender;
  submission: Submission;
  at: Date;
  /**
   * - `due`: its answer is on the way.
   * - `unclear`: the answer got lost, or the rest of the submission isn't through.
   * - `settled`: it was refused, or its user has seen what became of it, or has said that he means another one.
   */
  state: 'due' | 'unclear' | 'settled';
};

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

const doubts = new Set<Doubt>();
events.on('sessionChanged', () => doubts.clear());

/** For a form that is opened: what comes through from now on may go unnoticed by its user. */
export const doubtsNow = (): readonly Doubt[] => [...doubts];

function settle(doubt: Doubt) {
  doubt.state = 'settled';
  doubts.delete(doubt);
}

/** What is being sent, by the keys of its screens. */
const underWay = new Map<string | undefined, Submission>();
export const isSubmitting = (routeKey: string) => underWay.has(routeKey);

/** Whether an answer got lost on that screen: nobody knows what has become of what was sent. */
export const isUnclear = (routeKey: string) => doubtsNow().some(({ sender }) => sender.routeKey === routeKey);

async function through<R>(submission: Submission, end: Promise<R>): Promise<R> {
  submission.end = end;
  const answer = await end;
  for (const doubt of doubts) if (doubt.submission.of === submission.of) doubts.delete(doubt);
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

/** Sends a change; rejects when the user finds that it has been made already. */
export async function sendOnce<R>(
  change: string,
  variables: unknown,
  sender: Sender,
  send: () => Promise<R>,
): Promise<R> {
  if (!addedBy(change)) return send();
  const contents = contentsOf(variables);
  const whole = underWay.get(sender.routeKey);
  const submission = whole ?? { of: JSON.stringify([change, contents]) };
  const alike = [...new Set([...(sender.doubts ?? []), ...doubts])].filter(
    (doubt) =>
      doubt.change === change &&
      areAlike(doubt.contents, contents) &&
      doubt.submission !== submission &&
      // A form asks by itself before it sends again what got lost.
      (doubt.sender !== sender || doubt.state === 'due'),
  );
  if (!submission.isMeant) {
    for (const doubt of alike) await doubt.submission.end?.catch(noop);
    const last = alike.findLast(({ state }) => state !== 'settled');
    if (last && !(await isMeantAgain(sender, last))) throw new RequestError('没有提交', notMeant);
  }
  for (const doubt of alike) settle(doubt);

  const doubt: Doubt = { change, contents, sender, submission, at: new Date(), state: 'due' };
  doubts.add(doubt);
  const answer = send().then(
    (made) => {
      doubt.state = 'unclear';
      return made;
    },
    (error) => {
      if (error instanceof LostAnswer) doubt.state = 'unclear';
      else settle(doubt);
      throw error;
    },
  );
  return whole ? answer : through(submission, answer);
}

async function isMeantAgain({ routeKey }: Sender, { at, submission: { entered } }: Doubt) {
  const title = '上次操作可能已经成功';
  const what = entered ? `（${entered}）` : '';
  const message = `${formatDate(at, 'HH:mm')} 已经提交过相同的内容${what}。请先确认结果，以免重复提交。`;
  if (!routeKey || currentRoute()?.key === routeKey)
    return dialog.confirm({ title, message, confirm: '仍要提交' });
  Toast.warn(`没有提交。${title}，请先确认结果。`);
  return false;
}

type Shown = { __typename?: string; id?: string; nodes?: readonly Shown[] };

/** A list of what a change adds tells what has become of it, and so does the record to which that belongs. */
function tells(answer: object, { change, contents }: Doubt) {
  const added = addedBy(change)!;
  const isOwner = ({ __typename, id }: Shown) =>
    !!id && added.startsWith(__typename!) && contents.texts.includes(id);
  return (Object.values(answer) as (Shown | null)[]).some(
    (shown) => shown && (shown.__typename === `${added}Page` || (shown.nodes ?? [shown]).some(isOwner)),
  );
}

const screenOf = ({ routeKey = '' }: Sender) => routeKey.split('-')[0];

/**
 * For a screen that asks the server: gives what it calls once the user sees the answer. The form that has sent a change
 * shows too little of what became of it, also when it is opened anew.
 */
export function lookout(sender: Sender) {
  const unclear = doubtsNow().filter(
    (doubt) => doubt.state === 'unclear' && screenOf(doubt.sender) !== screenOf(sender),
  );
  return (answer: object) => {
    for (const doubt of unclear) if (tells(answer, doubt)) settle(doubt);
  };
}
