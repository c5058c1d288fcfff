import type { TypedDocumentNode } from '@apollo/client';
import type { Screen } from '@/Store/nav';
import type { RootState } from '@/Store/store';
import { answerOf } from './graphql';
import type { RequestError } from './RequestError';

/** What the variables of a query are made of: the screen it serves, that screen's own properties, the store. */
export type Source = { route: Screen['route']; props: { [name: string]: any }; state: RootState };

/**
 * Which remembered answer a screen may show; without a policy it waits for the server. `cache-first` asks only once,
 * `cache-and-network` shows the last answer until the new one is there. `cache-a-while` is for what seldom changes and many
 * screens need, such as permits and warehouses: it asks again after some minutes. A refetch always asks the server.
 */
type FetchPolicy = 'cache-and-network' | 'cache-first' | 'cache-a-while';

/** The fields of an answer that hold one page of a list, also one level down: `order.batchCloths`. */
type PageField<R> = {
  [K in keyof R & string]: Holds<R[K]> extends true ? K : `${K}.${PageIn<NonNullable<R[K]>>}`;
}[keyof R & string];
type Holds<T> = NonNullable<T> extends { nodes: readonly unknown[] } ? true : false;
type PageIn<T> = T extends object
  ? { [K in keyof T & string]: Holds<T[K]> extends true ? K : never }[keyof T & string]
  : never;

export type QueryOptions = {
  document: TypedDocumentNode<any, any>;
  /**
   * Read again on every change of its source; a new value loads the query anew. Undefined: not yet. A query also waits
   * while its `id`, or another variable that the operation can't do without, is empty.
   */
  variables?: (source: Source) => any;
  fetchPolicy?: FetchPolicy;
  /** The field that holds a page of a list. `byProduct`: further pages can be narrowed to one product's. */
  pages?: string | { field: string; byProduct: true };
  /** `onDemand`: nothing is loaded before the first `refetch`, or before a picker offers it. */
  start?: 'onDemand';
  /** The names of the changes that can touch it, where it is too long to come anew after each: `/customer|contact/i`. */
  changedBy?: RegExp;
};

type Start = QueryOptions['start'];

/** The variables without which an operation can't be sent. */
type Needed<V> = { [K in keyof V]-?: {} extends Pick<V, K> ? never : K }[keyof V];

/** Refuses variables that the operation doesn't declare, and asks for the needed ones, unless a refetch brings them. */
type Fitting<G, V, S extends Start> = 0 extends 1 & G
  ? unknown
  : { [K in Exclude<keyof G, keyof V>]: never } & (S extends 'onDemand'
      ? unknown
      : { [K in Needed<V>]: V[K] | undefined });

type Choice<G, V, S extends Start> = { variables: (source: Source) => (G & Fitting<G, V, S>) | undefined };

type TypedOptions<P, R, V, G, F, S extends Start> = Pick<QueryOptions, 'fetchPolicy' | 'changedBy'> & {
  /** The name under which a screen receives the answer, where that isn't the field that the text asks for. */
  property?: P;
  document: TypedDocumentNode<R, V>;
  pages?: F | { field: F; byProduct: true };
  start?: S;
} & (S extends 'onDemand'
    ? Partial<Choice<G, V, S>>
    : [Needed<V>] extends [never]
      ? Partial<Choice<G, V, S>>
      : Choice<G, V, S>);

/** Refuses an answer whose fields would be covered by what a screen has of a query beside them. */
type Uncovered<R, Covered = keyof R & keyof QueryResult<object, object, 'list'>> = [Covered] extends [never]
  ? unknown
  : { document: { isCovered: Covered } };

/** What a screen receives for a query. */
export type QueryResult<R, V, F = never> = Partial<R> & {
  /** True until the first answer, and while the answer to changed variables is on its way; not for a plain refetch. */
  loading: boolean;
  /** The query shows what it remembers, until the server has answered: enough to read, not to be passed on. */
  isOld: boolean;
  error?: RequestError;
  /** Another number for each answer of the server, though it may be the same object; not for further pages. */
  edition: number;
  /** The variables in force. */
  variables: Partial<V>;
  /** The variables that the screen was opened with, from its route above all: what the user chooses lies over them. */
  scope: Partial<V>;
  /** Loads anew, with the given variables laid over those in force: null clears one. */
  refetch: (variables?: Partial<V>) => Promise<R>;
  /**
   * Loads what an open picker offers, unless it is there. What nobody but pickers has asked for is forgotten after a change, in
   * place of being loaded anew behind a closed field.
   */
  offerNow: (variables?: Partial<V>) => void;
  /** What a picker offers when it is open next, as at the end of a search. */
  offerNext: (variables: Partial<V>) => void;
  /** Asks once, for a scan or a check. What the screen shows stays as it is. */
  ask: (variables?: Partial<V>) => Promise<R>;
  /** Asks once for something useful that the user hasn't asked for himself: a failure gives nothing, and isn't told. */
  peek: (variables?: Partial<V>) => Promise<R | undefined>;
} & ([F] extends [never]
    ? unknown
    : {
        /** Adds a further page; page 1 replaces the list. */
        loadMoreEntries: (page: number, productId?: string, ofProduct?: boolean) => Promise<unknown>;
      });

export type QueryWrapper<P extends string = string, D = any> = {
  readonly kind: 'query';
  readonly property: P;
  readonly options: QueryOptions;
  /** Only a type: what the screen receives. */
  readonly gives?: D;
};

/** Declares a query beside the screens of its area; a screen takes it through `withData`. */
export function query<
  R,
  V,
  G extends Partial<V>,
  F extends PageField<R> = never,
  const S extends Start = undefined,
  const P extends string = keyof R & string,
>(options: TypedOptions<P, R, V, G, F, S> & Uncovered<R>): QueryWrapper<P, QueryResult<R, V, F>> {
  const { property = answerOf(options.document) as P } = options;
  return { kind: 'query', property, options: options as unknown as QueryOptions };
}
