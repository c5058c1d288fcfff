import { NavigationRouteContext } from '@react-navigation/native';
import { use, useSyncExternalStore } from 'react';
import type { Sender } from '../refusals';

/** The queries of open screens that have started, and wait for their first answer or the one to other variables. */
const due = new Set<Sender>();
const listeners = new Set<() => void>();

export function noteDue(query: Sender, isDue: boolean) {
  if (due.has(query) === isDue) return;
  if (isDue) due.add(query);
  else due.delete(query);
  for (const hear of listeners) hear();
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/**
 * Whether something that the screen around needs is still on its way: its form may lack fields and what they start with,
 * so that nobody can send it yet.
 */
export function useArriving() {
  const route = use(NavigationRouteContext);
  return useSyncExternalStore(
    subscribe,
    () => !!route && [...due].some(({ routeKey }) => routeKey === route.key),
  );
}
