import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationState,
  StackActions,
} from '@react-navigation/native';
import { events } from '@/Utilities/events';
import { holds, replaceRoute, shownRoutes, takeOut } from './navigationRules';
import { type Press, sends, sentBehind } from './press';

/** What a route is opened with. Records and functions of the caller travel in it. */
export type Params = { defaultFilterValue?: object; [name: string]: any };

/** What each screen is opened with, by its route name: filled with what the areas say in their `routes.ts`. */
export interface RouteParams {}

/** The screens from which something is sent, as the areas' `routes.ts` say. */
export interface FormRoutes {}

export type RouteName = keyof RouteParams;

/** There must be such a screen. The steps inside flows begin small, and a name from a table is any text. */
export type Known<N extends string> = string extends N
  ? N
  : N extends RouteName | Uncapitalize<N>
    ? N
    : RouteName;

type ParamsFor<N extends string> = N extends RouteName ? RouteParams[N] : Params;

/** The parameters may be left out where a screen needs none. */
export type Opening<N extends string> =
  {} extends ParamsFor<N> ? [params?: ParamsFor<N>] : [params: ParamsFor<N>];

/** The names in any of these records. Lists have none, nor has what takes every name. */
type Names<R> = R extends readonly unknown[] ? never : R extends object ? Own<keyof R> : never;
type Own<N> = string extends N ? never : N;
type In<R, N> = R extends unknown ? (N extends Names<R> ? NonNullable<R[N & keyof R]> : never) : never;
type Merged<R> = { readonly [N in Names<R>]?: In<R, N> };
/** Of records what any of them holds; a text, a list or a function as it is. */
type Inside<V> = [V] extends [string | number | boolean | readonly unknown[] | ((...given: any[]) => unknown)]
  ? V
  : Merged<V>;
type Every = Merged<RouteParams[RouteName]>;

/** What one screen or another is opened with: a query serves several, and each of them brings some of it. */
export type AnyParams = {
  readonly [N in keyof Every]: N extends 'defaultFilterValue' ? object : Inside<NonNullable<Every[N]>>;
};

/** What a screen was opened with: `paramsOf<'OrderDetail'>(route)`. Nobody says with what a step inside a flow is opened. */
export const paramsOf = <N extends string>(route: { params?: object }) =>
  (route.params ?? {}) as ParamsFor<N>;

export const navigator = createNavigationContainerRef<Record<string, Params | undefined>>();

const waiting: (() => void)[] = [];

/** Takes the steps that were asked for before the navigator was on screen. */
export function navigatorIsReady() {
  for (const step of waiting.splice(0)) step();
}

function whenReady(step: () => void) {
  if (navigator.isReady()) step();
  else waiting.push(step);
}

const rootState = () => navigator.getRootState() as NavigationState;

/** No button takes a form for an answer. */
export type Opened<N extends string> = N extends keyof FormRoutes ? { readonly use: 'opens' } : void;

/** Opens a screen above the shown one. Nothing happens when the shown screen has that name already. */
export function navigate<N extends string>(name: Known<N>, ...[params]: Opening<N>): Opened<N>;
export function navigate(name: string, params?: Params) {
  whenReady(() => navigator.dispatch(CommonActions.navigate(name, params)));
}

type Asked = Pick<Press, 'change' | 'record'>;
type Touch<P> = {} extends P
  ? [params?: P | (() => P), asked?: Asked]
  : [params: P | (() => P), asked?: Asked];

/**
 * A touch that opens a screen: shared buttons leave it out where the viewer may not ask for what is sent from there. The
 * parameters are read while the button is drawn, those of a function when it is touched. A form that also sends something
 * else than its route says is told so: `opens('CreateCustomer', { customer }, { change: 'updateCustomer' })`.
 */
export const opens = <N extends string>(
  name: Known<N>,
  ...[params, { change = sentBehind[name], record } = {}]: Touch<ParamsFor<N>>
): Press =>
  sends(change, () => navigate<string>(name, (typeof params === 'function' ? params() : params) as Params), {
    opens: true,
    record,
  });

/** One step back from whatever is shown. A screen that has done its work calls `leave` instead. */
export function goBack() {
  whenReady(() => navigator.goBack());
}

/** Back from where one has worked for a while: what lies below loads anew, also for what colleagues have changed. */
export function goBackToNews() {
  events.emit('changed');
  goBack();
}

/**
 * Closes the screen or the step with that key, with so many of those below it. What was opened above since stays: the
 * answer that ends a form may come when the user is reading something else.
 */
export function leave(key: string, below = 0) {
  whenReady(() => navigator.resetRoot(takeOut(rootState(), key, below)));
}

/** Back to the nearest open step of that name in the shown flow; closes all above it. */
export function returnTo(name: string) {
  whenReady(() => navigator.dispatch(StackActions.popTo(name, undefined, { merge: true })));
}

let replaced = 0;

/**
 * Puts a new screen in the place of the route with that key, or of the shown one. What lies above it stays, so that
 * a screen may leave after a request although the user has moved on.
 */
export function replace<N extends string>(key: string | undefined, name: Known<N>, ...params: Opening<N>) {
  whenReady(() => {
    const state = rootState();
    const old = key ?? shownRoutes(state).at(-1)?.key ?? '';
    const next = replaceRoute(state, old, { key: `${name}-replaced-${++replaced}`, name, params: params[0] });
    // A screen opens above a tab, and the navigator tells the user about a name that it does not know.
    if (next) navigator.resetRoot(next);
    else navigate(name, ...params);
  });
}

/** Leaves everything and starts again from one screen. */
export function reset<N extends string>(name: Known<N>, ...[params]: Opening<N>) {
  whenReady(() => navigator.resetRoot({ index: 0, routes: [{ name, params }] }));
}

/** Lays params over those of the shown route, or of the route with that key. */
export function setParams(params: Params, key?: string) {
  whenReady(() => navigator.dispatch({ ...CommonActions.setParams(params), source: key }));
}

/** Whether the route with that key is still there, shown or below others. */
export const isOpen = (key: string) => navigator.isReady() && holds(rootState(), key);

/** Whether the user sees the route with that key, or a screen in it. */
export const isSeen = (key: string) =>
  navigator.isReady() && shownRoutes(rootState()).some((route) => route.key === key);

/** The deepest shown route; undefined until the navigator is on screen. */
export function currentRoute() {
  return navigator.isReady() ? navigator.getCurrentRoute() : undefined;
}
