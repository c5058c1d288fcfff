import type { ComponentType } from 'react';
import type { Screen } from '@/Store/nav';
import type { MutationWrapper } from './mutation';
import type { QueryWrapper } from './query';

type Properties<T = any> = { readonly kind: 'props'; readonly property: never; readonly gives?: T };

export type Wrapper = QueryWrapper | MutationWrapper | Properties;

/** Declares the properties that a component takes from its parent, beside those that it gets from wrappers. */
export function props<T extends object>(): Properties<T> {
  return { kind: 'props' } as Properties<T>;
}

type Given<W> = W extends { readonly gives?: infer D } ? D : never;
type All<U> = (U extends unknown ? (u: U) => void : never) extends (all: infer I) => void ? I : never;
type Own<W extends readonly Wrapper[]> = [Extract<W[number], Properties>] extends [never]
  ? unknown
  : All<Given<Extract<W[number], Properties>>>;

/** What a component receives from a list of wrappers. */
export type Data<W extends readonly Wrapper[]> = {
  [M in Exclude<W[number], Properties> as M['property']]: Given<M>;
} & Own<W>;

export function useData<const W extends readonly Wrapper[]>(wrappers: W, props: object): Data<W> {
  return props as Data<W>;
}

export function withData<const W extends readonly Wrapper[]>(
  wrappers: W,
  Component: ComponentType<Data<W> & Screen>,
): ComponentType<Own<W> & Partial<Screen>> {
  return function WithData(given) {
    const data = useData(wrappers, given);
    return <Component {...(given as Screen)} {...data} />;
  };
}
