import type { ResultOf, TypedDocumentNode, VariablesOf } from '@graphql-typed-document-node/core';
import { crashReports } from '@/Platform/crashReports';
import { getErrorMessage } from '@/Utilities/errors';
import { events } from '@/Utilities/events';
import type { Change as Known } from '@/Utilities/rights';
import { Toast } from '@/Utilities/Toast';
import { wait } from '@/Utilities/wait';
import { change } from './connection/request';
import { untilAnswered } from './connection/untilAnswered';
import { changes } from './generated/changes';
import { answerOf } from './graphql';
import { LostAnswer, NoAnswer, RequestError } from './RequestError';
import type { Sender } from './refusals';
import { sendOnce } from './sentOnce';
import { sameSignIn } from './session';

/** What has become of a change. Of one whose answer nobody reads: whether it was made. */
export type Found<R> = R | undefined | (keyof R[keyof R] extends '__typename' ? boolean : never);

/**
 * Sends a change. Rejects with a `RequestError` when the server refuses, also in part. `update` runs after a success
 * and is not waited for.
 */
export interface Change<R, V> {
  (
    request: {
      update?: (answer: R) => unknown;
      /**
       * Called when the answer was lost. Asks the server, with queries only, what has become of the change: gives what it
       * would have answered, or nothing where it hasn't been made. For what is done many times in a row, often in the same
       * words, such as making rolls of 50 metres, where nobody could tell whether to send it again.
       */
      find?: () => Promise<Found<R>>;
    } & ({} extends V ? { variables?: V } : { variables: V }),
  ): Promise<R>;
  /** Its name, which says who may ask for it. */
  readonly change?: Known;
}

export type MutationWrapper<P extends string = string, D = any> = {
  readonly kind: 'mutation';
  readonly property: P;
  readonly document: TypedDocumentNode<any, any>;
  /** Only a type: what the screen receives. */
  readonly gives?: D;
};

type Named = typeof changes;

/** Refuses a change of which `rights` doesn't know whose it is. */
type Sorted<N> = N extends Known ? unknown : { missingIn: 'rights' };

/**
 * Declares a change by its name, and by what is wanted of its answer, where that is more than whether it was made:
 *
 *     mutation('deleteOffer')
 *     mutation('createOffer', 'offer { id }')
 *
 * `npm run generate` makes the text of it. One that is sent in another way is declared by its whole text. A screen that
 * takes a change through `withData` receives it as a function, by its name or by the given one.
 */
export function mutation<R, V, const P extends string = keyof R & string>(
  document: TypedDocumentNode<R, V> & Sorted<Exclude<keyof R, '__typename'>>,
  property?: P,
): MutationWrapper<P, Change<R, V>>;
// The compiler complains of the last one, and most changes are declared by their names.
export function mutation<const N extends keyof Named>(
  name: N & Sorted<N>,
  wanted?: string,
): MutationWrapper<N, Change<ResultOf<Named[N]>, VariablesOf<Named[N]>>>;
export function mutation(given: keyof Named | TypedDocumentNode<any, any>, property?: string) {
  if (typeof given === 'string' && given in changes)
    return { kind: 'mutation', property: given, document: changes[given] };
  return { kind: 'mutation', property: property ?? answerOf(given), document: given };
}

/**
 * Runs what follows a change that was made. A failure there is none of the change, and mustn't look like one: the user
 * would send it again.
 */
export async function afterSuccess<A, R>(follow: ((answer: A) => R | Promise<R>) | undefined, answer: A) {
  const isSignedIn = sameSignIn();
  try {
    return await follow?.(answer);
  } catch (error) {
    if (!isSignedIn()) return undefined;
    if (!(error instanceof RequestError)) crashReports.report(error);
    Toast.warn(`提交已成功，但页面未能刷新：${getErrorMessage(error)}`);
    return undefined;
  }
}

/** Nobody reads the answer of which only this is known. */
export const answerIn = <R>(found: unknown) => (found === true ? {} : found) as R;

/** The server may be at work a little longer than the connection lasted, in milliseconds. */
const late = 1500;

/**
 * Nothing is sent a second time on its own: not every server knows a change that comes again. Waits for the connection;
 * where it can't be told, the answer stays lost.
 */
async function whatBecame<R>(lost: LostAnswer, find: () => Promise<Found<R>>): Promise<R> {
  const isSignedIn = sameSignIn();
  const look = () =>
    untilAnswered(find, isSignedIn).catch(() => {
      throw lost;
    });
  const found = (await look()) || (await wait(late).then(look));
  if (found) return answerIn(found);
  throw new NoAnswer('网络中断，刚才的操作没有成功，请重新提交');
}

/** Labels and sign-ins leave all records as they are: no screen is out of date by them. */
const movesRecords = (change: string) => !/^(batch)?(send)?print|Token$/i.test(change);

export function sendChange<R, V>(document: TypedDocumentNode<R, V>, sender: Sender): Change<R, V> {
  const name = answerOf(document);
  const send: Change<R, V> = async ({ variables, update, find }) => {
    const answer = await sendOnce(name, variables, sender, async () => {
      // What one user began mustn't go on in the name of the next one.
      if (sender.isSignedIn?.() === false) throw new RequestError('登录已结束，操作没有完成');
      return (
        change(document, variables as V, sender, !!find)
          .catch((error) => {
            if (find && error instanceof LostAnswer) return whatBecame(error, find);
            throw error;
          })
          // Before all that follows the change: whoever loads something then, needs it only once.
          .finally(() => movesRecords(name) && events.emit('changed', name))
      );
    });
    void afterSuccess(update, answer);
    return answer;
  };
  return Object.assign(send, { change: name as Known });
}
