/*
 * Turns a table of routes into a native stack navigator. A plain route becomes a screen as it is;
 * one with `steps` becomes a screen whose component is another such stack, built by the same
 * function. Each stack shares its own route with the screens inside it through `FlowRoute`.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import type { ComponentType, ReactElement } from 'react';
import { FlowRoute } from '@/Forms/wizard/flowRoute';
import type { Screen } from '@/Store/nav';
import { stackRules } from '@/Store/navigationRules';
import type { Route, Routes, Wizard } from '@/Store/routes';
import ApplicationStyles from '@/Theme/ApplicationStyles';
import { PageRights } from './Rights';
import { guarded } from './ScreenGuard';
import { StackHeader } from './StackHeader';

/** Makes the navigator of some routes: the root's, and one for the steps of each flow. */
export function makeStack(routes: Routes): ComponentType<Partial<Screen>> {
  // Created once per table, outside the component: a navigator made during rendering would be a
  // new type each time, and its screens would lose their state.
  const { Navigator, Screen } = createNativeStackNavigator();
  const [first] = Object.keys(routes);
  const screens = Object.entries(routes).map(([name, route]) => ({ name, ...describe(route) }));

  return function Stack({ route }) {
    // Params given to a flow go to its first step alone; later steps start without them.
    return (
      <FlowRoute.Provider value={route}>
        <Navigator UNSTABLE_router={stackRules} screenOptions={screenOptions} screenLayout={layout}>
          {screens.map((screen) => (
            <Screen
              key={screen.name}
              {...screen}
              initialParams={screen.name === first ? route?.params : undefined}
            />
          ))}
        </Navigator>
      </FlowRoute.Provider>
    );
  };
}

/**
 * Wraps the screens of every stack made here, with the rights check inside the guard.
 */
const layout = ({ children }: { children: ReactElement }) =>
  guarded({ children: <PageRights>{children}</PageRights> });

const screenOptions = { header: StackHeader, ...ApplicationStyles.stackHeaderStyles };

function describe(route: Route | Wizard) {
  if (!('steps' in route)) {
    const { getComponent, options } = route;
    return { getComponent, options };
  }
  // The header that shows is that of the step.
  const options = { headerShown: false, ...route.options };
  // Built when first asked for, then kept. A fresh stack on each call would be a new component
  // type, and React would remount the flow and forget its steps.
  let stack: ComponentType<any> | undefined;
  return { options, getComponent: () => (stack ??= makeStack(route.steps)) };
}
