import { watched } from './watched';

export type Work = { text: string; quiet?: boolean };

/** What is being done without a button that tells so, the newest last. */
export const working = watched<readonly Work[]>([]);

/**
 * Tells the user that something is under way, unless it is done in a moment. Gives the function that ends it. `quiet` work,
 * which nobody has asked for, may take longer and stands behind all other.
 */
export function showWork(text: string, quiet = false) {
  const work = { text, quiet };
  const show = () => working.set(quiet ? [work, ...working.get()] : [...working.get(), work]);
  const timer = setTimeout(show, quiet ? 1000 : 200);
  return () => {
    clearTimeout(timer);
    if (working.get().includes(work)) working.set(working.get().filter((other) => other !== work));
  };
}
