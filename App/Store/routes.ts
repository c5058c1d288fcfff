import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import type { Change } from '@/Utilities/rights';
import type { Screen } from './nav';
import type { Params } from './navigation';
import { sentBehind } from './press';

type Options = NativeStackNavigationOptions | ((screen: Screen) => NativeStackNavigationOptions);

/** `getComponent: () => require('./OrderList').OrderList`, so that a screen's code loads when it is first opened. */
export type Route<P extends object = Params> = {
  getComponent: () => ComponentType<any>;
  options?: Options;
  /** See `form`. */
  sends?: Change;
  /** Only a type: what the screen is opened with. */
  readonly openedWith?: P;
};

type Get = Route['getComponent'];

/** A record of which the screen reads the rest itself. */
export type OneRecord = { data: { id: string } };

/** What a list is limited to from the start. */
export type Scope = { defaultFilterValue?: object };

/**
 * A screen that draws its header itself, as most do. `page<{ id: string }>(…)` says what it is opened with: `navigate`
 * asks for it, and the screen reads it with `paramsOf`. Without that it takes nothing.
 */
export function page(getComponent: Get, options?: NativeStackNavigationOptions): Route<Record<string, never>>;
export function page<P extends object>(getComponent: Get, options?: NativeStackNavigationOptions): Route<P>;
export function page(getComponent: Get, options?: NativeStackNavigationOptions): Route<any> {
  return { getComponent, options: { headerShown: false, ...options } };
}

/** A flow of several steps is one route that holds a stack of its own; the first step is shown first. */
export type Wizard<P extends object = Params> = {
  steps: Record<string, Route<any>>;
  options?: NativeStackNavigationOptions;
  sends?: Change;
  /** Only a type: what its first step is opened with. */
  readonly openedWith?: P;
};

/** What `defineFlow` gives, and further steps of the flow by their names, such as `Technology`. */
type Flow = Record<'Index' | 'Dynamic' | 'Product' | 'Result', ComponentType<any>> &
  Record<string, ComponentType<any> | undefined>;

const capital = (name: string) => name.charAt(0).toUpperCase() + name.slice(1);

/**
 * The route of a create flow: `wizard(() => require('./Create/transferFlow'))`. Steps that it has beside the usual ones are
 * named here, too, as in `wizard(() => require('./Create/planFlow'), 'technology')`.
 */
export const wizard = <P extends object = Params>(getFlow: () => Flow, ...further: string[]): Wizard<P> => ({
  steps: Object.fromEntries(
    ['index', 'dynamic', 'product', ...further, 'result'].map((name) => [
      name,
      page(() => getFlow()[capital(name)]!),
    ]),
  ),
});

/**
 * A page from which a change is sent, or a flow. What opens it is offered only to those who may ask for that change:
 *
 *     CreateAccount: form<{ account?: OpenedAccount }>('createAccount', () => require('./AccountForm').AccountForm),
 *     CreateOrder: form('createOrder', wizard(() => require('./Create/orderFlow'))),
 */
export function form(
  sends: Change,
  getComponent: Route['getComponent'],
): Route<Record<string, never>> & { sends: Change };
export function form<P extends object>(
  sends: Change,
  getComponent: Route['getComponent'],
): Route<P> & { sends: Change };
export function form<R extends Route<any> | Wizard<any>>(sends: Change, route: R): R & { sends: Change };
export function form(sends: Change, screen: Route['getComponent'] | Route | Wizard) {
  return { ...(typeof screen === 'function' ? page(screen) : screen), sends };
}

export type Routes = Record<string, Route<any> | Wizard<any>>;

/** The screens of an area by route name: the default export of its `routes.ts`. */
export const defineRoutes = <const R extends Routes>(routes: R) => routes;

type Names<A> = A extends unknown ? keyof A : never;
type Named<A, N> = A extends unknown ? (N extends keyof A ? A[N] : never) : never;

/** What the screens of some areas are opened with, by route name. */
export type ParamsIn<A extends Routes> = {
  [N in Names<A> & string]: Named<A, N> extends infer R
    ? 'openedWith' extends keyof R
      ? NonNullable<R['openedWith']>
      : Params
    : never;
};

/** The screens of all areas. Everybody opens them by name, so no two may share one. */
export function joinRoutes(...areas: Routes[]): Routes {
  const all: Routes = {};
  for (const [name, route] of areas.flatMap((area) => Object.entries(area))) {
    if (name in all) throw new Error(`Two screens are called ${name}.`);
    all[name] = route;
    sentBehind[name] = route.sends;
  }
  return all;
}

/** The names of those that send something. */
export type FormsIn<A extends Routes> = {
  [N in Names<A> & string]: Named<A, N> extends { sends: Change } ? N : never;
}[Names<A> & string];
