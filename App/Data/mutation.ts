import type { TypedDocumentNode } from '@apollo/client';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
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

/** A failure here comes after the change has been made: reported as the change's own, it would be sent again. */
async function follow<R>(update: (answer: R) => unknown, answer: R) {
  try {
    await update(answer);
  } catch (error) {
    Toast.fail(getErrorMessage(error));
  }
}

export const sendChange =
  <R, V>(document: TypedDocumentNode<R, V>, sender: Sender): Change<R, V> =>
  async ({ variables, update }) => {
    const answer = await change(document, variables as V, sender);
    if (update) void follow(update, answer);
    return answer;
  };
