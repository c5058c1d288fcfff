import type { TypedDocumentNode } from '@apollo/client';
import { uuid } from 'expo';
import { crashReports } from '@/Platform/crashReports';
import { getErrorMessage } from '@/Utilities/errors';
import { events } from '@/Utilities/events';
import { Toast } from '@/Utilities/Toast';
import { RequestError } from './RequestError';
import type { Sender } from './refusals';
import { change } from './request';
import { untilAnswered } from './untilAnswered';

/**
 * Sends a change. Rejects with a `RequestError` when the server refuses, also in part. `update` runs after a success
 * and is not waited for.
 */
export type Change<R, V> = (
  request: { update?: (answer: R) => unknown } & ({} extends V ? { variables?: V } : { variables: V }),
) => Promise<R>;

export type MutationWrapper<P extends string = string, D = any> = {
  readonly kind: 'mutation';
  readonly property: P;
  readonly document: TypedDocumentNode<any, any>;
  readonly forCertain?: boolean;
  /** Only a type: what the screen receives. */
  readonly gives?: D;
};

/** Declares a change; a screen that takes it through `withData` receives it as a function. */
export function mutation<const P extends string, R, V>(options: {
  property: P;
  document: TypedDocumentNode<R, V>;
  /**
   * For what is done many times in a row, each time perhaps with the same words, such as making rolls of 50 metres:
   * a lost answer is asked for until it is there, so that nobody has to guess whether to send it again.
   */
  forCertain?: boolean;
}): MutationWrapper<P, Change<R, V>> {
  return { kind: 'mutation', ...options };
}

/**
 * Runs what follows a change that was made. A failure there is none of the change, and mustn't look like one: the user
 * would send it again.
 */
export async function afterSuccess<A>(follow: ((answer: A) => unknown) | undefined, answer: A) {
  try {
    await follow?.(answer);
  } catch (error) {
    if (!(error instanceof RequestError)) crashReports.report(error);
    Toast.warn(`提交已成功，但页面未能刷新：${getErrorMessage(error)}`);
  }
}

/** All sendings bear one key, by which the server makes the change once and gives its first answer again. */
async function changeForCertain<R, V>(document: TypedDocumentNode<R, V>, variables: V, sender: Sender) {
  const key = uuid.v4();
  let isSameSession = true;
  const end = events.on('sessionChanged', () => {
    isSameSession = false;
  });
  try {
    return await untilAnswered(
      () => change(document, variables, sender, key),
      () => isSameSession,
    );
  } finally {
    end();
  }
}

export const sendChange =
  <R, V>(document: TypedDocumentNode<R, V>, sender: Sender, forCertain = false): Change<R, V> =>
  async ({ variables, update }) => {
    const send = forCertain ? changeForCertain : change;
    const answer = await send(document, variables as V, sender);
    void afterSuccess(update, answer);
    return answer;
  };
