import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import type { Screen } from './nav';

type Options = NativeStackNavigationOptions | ((screen: Screen) => NativeStackNavigationOptions);

/** `getComponent: () => require('./OrderList').OrderList`, so that a screen's code loads when it is first opened. */
export type Route = { getComponent: () => ComponentType<any>; options?: Options };

/** A screen that draws its header itself, as most do. */
export const page = (getComponent: Route['getComponent'], options?: NativeStackNavigationOptions): Route => ({
  getComponent,
  options: { headerShown: false, ...options },
});

/** A flow of several steps is one route that holds a stack of its own; the first step is shown first. */
export type Wizard = { steps: Record<string, Route>; options?: NativeStackNavigationOptions };

export type Routes = Record<string, Route | Wizard>;

/** The screens of an area by route name: the default export of its `routes.ts`. */
export const defineRoutes = <const R extends Routes>(routes: R) => routes;

/** The screens of all areas. Everybody opens them by name, so no two may share one. */
export function joinRoutes(...areas: Routes[]): Routes {
  const all: Routes = {};
  for (const [name, route] of areas.flatMap((area) => Object.entries(area))) {
    if (name in all) throw new Error(`Two screens are called ${name}.`);
    all[name] = route;
  }
  return all;
}
