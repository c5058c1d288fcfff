import type { TypedDocumentNode } from '@apollo/client';

/**
 * Sends a change. Rejects with a `RequestError` when the server refuses, also in part; `update` runs only after a
 * success.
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
