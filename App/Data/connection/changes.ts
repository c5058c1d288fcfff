import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { events } from '@/Utilities/events';

let made = 0;
let soon: ReturnType<typeof setTimeout> | undefined;

/** The routes whose screens keep what they show. */
const still = new Set<string>();

/**
 * An answer that was asked for when this was smaller may be out of date. Which ones are can't be told by the records that
 * a change names: a signed shipment answers with the shipment, and has moved the factory's stock.
 */
export const changesMade = () => made;

// A screen that closes with its change has done so by the time that the others look.
events.on('changed', () => {
  made += 1;
  soon ??= setTimeout(() => {
    soon = undefined;
    events.emit('outdated');
  }, 50);
});

export const isStill = (routeKey: string) => still.has(routeKey);

/** The screen keeps what it shows: its rows are touched one by one, or it reads anew itself after each scan. */
export function useStill() {
  const key = useContext(NavigationRouteContext)?.key ?? '';
  useEffect(() => {
    still.add(key);
    return () => void still.delete(key);
  }, [key]);
}
