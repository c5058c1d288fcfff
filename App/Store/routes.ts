import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import type { Screen } from './nav';

type Options = NativeStackNavigationOptions | ((screen: Screen) => NativeStackNavigationOptions);

/** `getComponent: () => require('./OrderList').OrderList`, so that a screen's code loads when it is first opened. */
export type Route = { getComponent: () => ComponentType<any>; options?: Options };

/** A flow of several steps is one route that holds a stack of its own; the first step is shown first. */
export type Wizard = { steps: Record<string, Route>; options?: NativeStackNavigationOptions };

export type Routes = Record<string, Route | Wizard>;

/** The screens of an area by route name: the default export of its `routes.ts`. */
export const defineRoutes = <const R extends Routes>(routes: R) => routes;
