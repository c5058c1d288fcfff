type Route = { key: string; routeName: string } & Partial<Level>;
type Level = { index: number; routes: readonly Route[] };

const shownIn = (level: Partial<Level>): Route | undefined => level.routes?.[level.index ?? 0];

/** The name of the screen that the user sees. */
export function getCurrentRoute(nav: Level): string {
  let route = shownIn(nav);
  for (let inner = route; inner; inner = shownIn(inner)) route = inner;
  return route?.routeName ?? '';
}

/** The name of the root stack's route that holds the shown screen: the wizard of a step, else the screen itself. */
export function getParentRoute(nav: Level): string {
  return shownIn(nav)?.routeName ?? '';
}

/** The key of that route: going back with it leaves a wizard as a whole. */
export function getParentRouteKey(nav: Level): string {
  return shownIn(nav)?.key ?? '';
}

/** The screen of a reception by its status: what is still on its way is signed for, what has come becomes rolls and stock. */
export const receptionRoute = (status: string | null | undefined) =>
  status === 'delivering' ? 'IncomingStorageShippedDetail' : 'IncomingStorageDetail';
