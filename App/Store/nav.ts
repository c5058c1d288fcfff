import type { NavigationState, ParamListBase } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import type { AnyParams, Known, Opened, Opening, Params } from './navigation';

/** The two properties that every screen receives. To close a route by its key, use `leave` of `./navigation`. */
export type Screen = {
  navigation: Pick<
    NativeStackNavigationProp<ParamListBase>,
    'goBack' | 'setParams' | 'setOptions' | 'addListener' | 'isFocused'
  > & { navigate<N extends string>(name: Known<N>, ...params: Opening<N>): Opened<N> };
  /** `paramsOf` tells exactly with what it was opened. */
  route: { key: string; name: string; params?: AnyParams };
};

/** The shown route is the one at `index`; a tab bar or a wizard holds routes of its own. */
export type NavState = { index: number; routes: NavRoute[] };
export type NavRoute = { key: string; routeName: string; params?: Params } & Partial<NavState>;

const initialState: NavState = { index: 0, routes: [{ key: 'Landing', routeName: 'Landing' }] };

export const navChanged = (state: NavigationState) => ({ type: 'NAV_CHANGED' as const, nav: mirror(state) });

const mirror = ({ index, routes }: NavigationState): NavState => ({
  index,
  routes: routes.map(({ key, name, params, state }) => ({
    key,
    routeName: name,
    params,
    ...(state && mirror(state as NavigationState)),
  })),
});

/** Mirrors the navigator's state for those who read it; the navigator owns it. */
export function reducer(state = initialState, action: { type: string }): NavState {
  return action.type === 'NAV_CHANGED' ? (action as ReturnType<typeof navChanged>).nav : state;
}
