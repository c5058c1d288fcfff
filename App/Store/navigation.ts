import { CommonActions, createNavigationContainerRef } from '@react-navigation/native';

/** What a route is opened with. Records and functions of the caller travel in it. */
export type Params = { defaultFilterValue?: object; [name: string]: any };

export const navigator = createNavigationContainerRef<Record<string, Params | undefined>>();

const waiting: (() => void)[] = [];

/** Runs the steps that were asked for before the navigator was on screen. */
export function navigatorIsReady() {
  for (const step of waiting.splice(0)) step();
}

function whenReady(step: () => void) {
  if (navigator.isReady()) step();
  else waiting.push(step);
}

/** Opens a screen above the shown one. Nothing happens when the shown screen has that name already. */
export function navigate(name: string, params?: Params) {
  whenReady(() => navigator.dispatch(CommonActions.navigate(name, params)));
}

/** One step back; with the key of a route, closes that route and all above it, wherever it lies. */
export function goBack(key?: string) {
  whenReady(() => navigator.dispatch({ ...CommonActions.goBack(), payload: { key } } as never));
}

/** Puts a new screen in the place of the route with that key, or of the shown one. */
export function replace(key: string | undefined, name: string, params?: Params) {
  whenReady(() => navigator.dispatch({ type: 'REPLACE_ROUTE', payload: { key, name, params } } as never));
}

/** Leaves everything and starts again from one screen. */
export function reset(name: string, params?: Params) {
  whenReady(() => navigator.dispatch(CommonActions.reset({ index: 0, routes: [{ name, params }] })));
}

/** Lays params over those of the route with that key, or of the shown one. */
export function setParams(params: Params, key?: string) {
  whenReady(() => navigator.dispatch({ ...CommonActions.setParams(params), source: key }));
}

/** The deepest shown route; undefined until the navigator is on screen. */
export function currentRoute() {
  return navigator.isReady() ? navigator.getCurrentRoute() : undefined;
}
