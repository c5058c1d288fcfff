/*
 * Loads the component of every route, so that a wrong path or export name fails here and not when
 * a user opens the screen.
 */
import type { Route, Routes } from '@/Store/routes';
import { routes } from './routes';

/**
 * A route with steps is replaced by its steps, named like `Form.step`, to any depth.
 */
const screens = (table: Routes): [string, Route][] =>
  Object.entries(table).flatMap(([name, route]) =>
    'steps' in route
      ? screens(route.steps).map(([step, screen]) => [`${name}.${step}`, screen])
      : [[name, route]],
  ) as [string, Route][];

test.each(screens(routes))('%s leads to a screen', (_, { getComponent }) => {
  expect(getComponent()).toEqual(expect.any(Function));
});
