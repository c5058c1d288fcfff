import type { NavigationRoute, NavigationState, ParamListBase, Router } from '@react-navigation/native';

type Route = NavigationRoute<ParamListBase, string>;

const inside = (route: Route | undefined) => route?.state as NavigationState | undefined;

/** The shown routes, from the root's to the deepest. */
export function shownRoutes(state: NavigationState | undefined): Route[] {
  const route = state?.routes[state.index];
  return route ? [route, ...shownRoutes(inside(route))] : [];
}

/** Where a route lies: its place in the root's list, then in that route's own list, and so on. */
function placeOf(state: NavigationState | undefined, key: string): number[] | undefined {
  for (const [index, route] of state?.routes.entries() ?? []) {
    if (route.key === key) return [index];
    const deeper = placeOf(inside(route), key);
    if (deeper) return [index, ...deeper];
  }
  return undefined;
}

export const holds = (state: NavigationState, key: string) => !!placeOf(state, key);

/**
 * Takes out the route with that key, and so many of those below it; what lies above stays. A flow goes with its last
 * step; a tab and the very first route stay. A key that is gone changes nothing.
 */
export function takeOut(state: NavigationState, key: string, below = 0): NavigationState {
  const place = placeOf(state, key);
  if (!place) return state;
  const left = takeOutAt(state, place, below)?.routes ?? [];
  const first = state.routes[0] as Route;
  const routes = left[0]?.key === first.key ? left : [first, ...left];
  return { ...state, index: routes.length - 1, routes } as NavigationState;
}

function takeOutAt(
  state: NavigationState,
  [index = 0, ...deeper]: number[],
  below: number,
): NavigationState | undefined {
  const old = state.routes[index] as Route;
  const left = deeper.length > 0 && takeOutAt(inside(old) as NavigationState, deeper, below);
  if (!left && state.type === 'tab') return state;
  const lowest = deeper.length > 0 ? index : index - below;
  const routes = left
    ? state.routes.map((route) => (route === old ? { ...old, state: left } : route))
    : state.routes.filter((_, at) => at < lowest || at > index);
  if (!routes.length) return undefined;
  return { ...state, index: left ? state.index : routes.length - 1, routes } as NavigationState;
}

/**
 * Puts a route in the place of the one with that key; routes above it stay. A step gives way to a step of its own
 * flow, or takes the whole flow with it. A key that is gone changes nothing. Undefined when nobody knows the name, and
 * for a tab, which gives way to its neighbours only.
 */
export function replaceRoute(
  state: NavigationState,
  key: string,
  route: { key: string; name: string; params?: object },
): NavigationState | undefined {
  const place = placeOf(state, key);
  return place ? replaceAt(state, place, route) : state;
}

function replaceAt(
  state: NavigationState,
  [index = 0, ...deeper]: number[],
  route: { key: string; name: string },
): NavigationState | undefined {
  const old = state.routes[index] as Route;
  const changed = deeper.length > 0 && replaceAt(inside(old) as NavigationState, deeper, route);
  const isTab = deeper.length > 0 && inside(old)?.type === 'tab';
  if (!changed && (isTab || !state.routeNames.includes(route.name))) return undefined;
  const routes = state.routes.map((other) =>
    other !== old ? other : changed ? { ...old, state: changed } : route,
  );
  return { ...state, routes } as NavigationState;
}

type StackRouter = Router<any, any>;

/** The app's rules for opening a screen, laid over the library's stack. */
export const stackRules = (library: StackRouter): Partial<StackRouter> => ({
  getStateForAction(state, action, options) {
    // What a flow was opened with belongs to its first step, not to every step of that name.
    const known = { ...options, routeParamList: {} };
    if (action.type !== 'NAVIGATE') return library.getStateForAction(state, action, known);

    const { name, params } = action.payload;
    const shown = state.routes[state.index];
    if (name === 'Root') {
      const tab = { ...action.payload, params: { screen: 'Work', ...params }, pop: true };
      return library.getStateForAction(state, { ...action, payload: tab }, known);
    }
    // A second tap on a button opens nothing. A flow that has left its first step may open once more above itself.
    if (name === shown.name && !inside(shown)?.index) return state;
    return library.getStateForAction(state, { ...action, type: 'PUSH' }, known);
  },

  // A flow that was left and moves on late must not close what was opened since.
  getStateForRouteFocus: (state) => state,
});

/** Whether the user came back to a screen that was open all the time. After a reset it is a new one. */
export function cameBackTo(name: string, before: NavigationState, after: NavigationState) {
  const [root, ...deeper] = shownRoutes(after);
  const shown = deeper.at(-1) ?? root;
  return (
    shown?.name === name &&
    shownRoutes(before).at(-1)?.name !== name &&
    before.routes.some(({ key }) => key === root?.key)
  );
}

/** What the Android back key does: `hint` tells that a second press within two seconds leaves the app. */
export function backKey(
  state: NavigationState,
  sinceHint: number,
): 'nothing' | 'hint' | 'leave' | 'back' | 'system' {
  const name = state.routes[state.index]?.name ?? '';
  if (['Login', 'LoginForm', 'Landing'].includes(name)) return 'nothing';
  if (name === 'Root') return sinceHint <= 2000 ? 'leave' : 'hint';
  return state.index > 0 ? 'back' : 'system';
}
