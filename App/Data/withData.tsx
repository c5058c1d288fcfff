import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { type ComponentType, useContext, useEffect, useState, useSyncExternalStore } from 'react';
import { useStore } from 'react-redux';
import type { Screen } from '@/Store/nav';
import { type RootState, useAppSelector } from '@/Store/store';
import { wait } from '@/Utilities/wait';
import { liveQuery, same } from './connection/liveQuery';
import { type MutationWrapper, sendChange } from './mutation';
import type { QueryWrapper, Source } from './query';
import { doubtsNow } from './sentOnce';
import { sameSignIn } from './session';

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

const waiting = new Set<() => void>();
const bunch = 50;

/** Answers come in bunches, and each would draw the screen anew. The last one that a screen waits for shows at once. */
function redrawSoon(redraw: () => void) {
  if (!waiting.size) {
    setTimeout(() => {
      const due = [...waiting];
      waiting.clear();
      for (const draw of due) draw();
    }, bunch);
  }
  waiting.add(redraw);
}

/** Resolves once the screens show the answers that have come. */
export const answersAreShown = () => wait(bunch);

/** What a mounted component has from its wrappers. */
function openData(wrappers: readonly Wrapper[], source: Source) {
  let draw: (() => void) | undefined;

  function redraw(soon?: boolean) {
    if (soon && queries.some(([, { busy }]) => busy())) return redrawSoon(redraw);
    waiting.delete(redraw);
    results = {
      ...results,
      ...Object.fromEntries(queries.map(([property, { result }]) => [property, result()])),
    };
    draw?.();
  }

  const sender = { routeKey: source.route.key, isSignedIn: sameSignIn(), doubts: doubtsNow() };
  const wrapped = wrappers.filter((wrapper) => wrapper.kind !== 'props');
  const taken = new Set(wrapped.map(({ property }) => property));
  if (taken.size < wrapped.length) throw new Error(`Two wrappers share a property: ${[...taken].join(', ')}`);

  const queries = wrapped
    .filter((wrapper) => wrapper.kind === 'query')
    .map(({ property, options }) => [property, liveQuery(options, source, redraw)] as const);
  let results: Record<string, unknown> = Object.fromEntries(
    wrapped.map((wrapper) => [
      wrapper.property,
      wrapper.kind === 'mutation' && sendChange(wrapper.document, sender),
    ]),
  );
  redraw();

  return {
    read: (now: Source) => queries.map(([, { read }]) => read(now)),
    results: () => results,
    subscribe: (listener: () => void) => {
      draw = listener;
      return () => {
        draw = undefined;
      };
    },
    mount: () => {
      const ends = queries.map(([, { mount }]) => mount());
      return () => {
        for (const end of ends) end();
      };
    },
    follow: (given: (object | undefined)[]) => {
      for (const [at, [, { follow }]] of queries.entries()) follow(given[at] as Record<string, unknown>);
    },
  };
}

/** The route of what is drawn above all screens. */
const nowhere: Screen['route'] = { key: '', name: '' };

/** The list of wrappers is read once, when the component mounts. */
export function useData<const W extends readonly Wrapper[]>(wrappers: W, props: object): Data<W> {
  const around = useContext(NavigationRouteContext) as Screen['route'] | undefined;
  const { route = around ?? nowhere } = props as Partial<Screen>;
  const store = useStore<RootState>();
  const [data] = useState(() => openData(wrappers, { route, props, state: store.getState() }));
  const given = useAppSelector((state) => data.read({ route, props, state }), {
    equalityFn: same,
    devModeChecks: { stabilityCheck: 'never' },
  });
  useEffect(data.mount, [data]);
  useEffect(() => data.follow(given), [data, given]);
  return useSyncExternalStore(data.subscribe, data.results) as Data<W>;
}

declare global {
  /** Tells the development server which component an edited one replaces. */
  var $RefreshReg$: ((component: unknown, name: string) => void) | undefined;
}

/** A component with the data it needs. Inside a screen it knows that screen's route and navigation without being told. */
export function withData<const W extends readonly Wrapper[]>(
  wrappers: W,
  Component: ComponentType<Data<W> & Screen>,
): ComponentType<Own<W> & Partial<Screen>> {
  // The development server finds the outer component by itself. Without the inner one, an edit would empty the form
  // that it is seen in.
  globalThis.$RefreshReg$?.(Component, `${Component.name} with data`);
  return function WithData(given) {
    const around = {
      navigation: useContext(NavigationContext),
      route: useContext(NavigationRouteContext),
    } as unknown as Screen;
    const data = useData(wrappers, given);
    return <Component {...around} {...given} {...data} />;
  };
}
