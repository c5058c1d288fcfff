import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect } from 'react';
import { isSeen } from '@/Store/navigation';
import { events } from '@/Utilities/events';
import { noop } from '@/Utilities/noop';
import { useNewest } from '@/Utilities/useNewest';
import { showWork } from '@/Utilities/working';

let made = 0;
/** When the last change of each name was made. */
const latest = new Map<string, number>();
let soon: ReturnType<typeof setTimeout> | undefined;

/** The routes whose screens keep what they show. */
const still = new Set<string>();

/**
 * An answer that was asked for when this was smaller may be out of date. Which ones are can't be told by the records that
 * a change names: a signed shipment answers with the shipment, and has moved the factory's stock.
 */
export const changesMade = () => made;

/** Whether a change may have touched an answer since. `by`: the names of those that can. */
export const isOutdated = (since: number, by?: RegExp) =>
  since < made && (!by || [...latest].some(([name, at]) => at > since && (!name || by.test(name))));

function noteChange(name = '') {
  made += 1;
  latest.set(name, made);
}

// A screen that closes with its change has done so by the time that the others look.
events.on('changed', (name) => {
  noteChange(name ?? '');
  soon ??= setTimeout(() => {
    soon = undefined;
    events.emit('outdated');
  }, 50);
});

const answers = new Set<Promise<unknown>>();

/** Notes what is loaded anew after a change. On a slow line, who sees the old figures would book again. */
export function awaitAnswer(answer: Promise<unknown>) {
  answers.add(answer);
  const end = showWork('正在更新...', true);
  const forget = () => {
    answers.delete(answer);
    end();
  };
  answer.then(forget, forget);
}

/** Resolves once the shown screen has read all of its data anew, for who decides something by it; also after a failure. */
export async function readAnew() {
  noteChange();
  events.emit('outdated');
  await Promise.allSettled(answers);
}

export const isStill = (routeKey: string) => still.has(routeKey);

const useRouteKey = () => useContext(NavigationRouteContext)?.key ?? '';

/** The screen keeps what it shows: its rows are touched one by one, or it reads anew itself after each scan. */
export function useStill() {
  const key = useRouteKey();
  useEffect(() => {
    still.add(key);
    return () => void still.delete(key);
  }, [key]);
}

/**
 * For what a screen holds beside its queries, such as rolls that were scanned: `look` runs when the user comes back to it
 * after a change on another screen.
 */
export function useChangedElsewhere(look: () => unknown) {
  const key = useRouteKey();
  const lookNow = useNewest(look);
  useEffect(() => {
    let isDue = false;
    const ends = [
      events.on('changed', () => {
        isDue ||= !isSeen(key);
      }),
      events.on('outdated', () => {
        if (!isDue || !isSeen(key)) return;
        isDue = false;
        // Without an answer the screen keeps what it shows.
        void (async () => lookNow())().catch(noop);
      }),
    ];
    return () => {
      for (const end of ends) end();
    };
  }, [key]);
}
