import type { TypedDocumentNode } from '@apollo/client';
import { crashReports } from '@/Platform/crashReports';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import { RequestError } from './RequestError';
import type { Sender } from './refusals';
import { change } from './request';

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
  /** Only a type: what the screen receives. */
  readonly gives?: D;
};

/** Declares a change; a screen that takes it through `withData` receives it as a function. */
export function mutation<const P extends string, R, V>(options: {
  property: P;
  document: TypedDocumentNode<R, V>;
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

export const sendChange =
  <R, V>(document: TypedDocumentNode<R, V>, sender: Sender): Change<R, V> =>
  async ({ variables, update }) => {
    const answer = await change(document, variables as V, sender);
    void afterSuccess(update, answer);
    return answer;
  };
