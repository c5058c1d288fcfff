import { watched } from './watched';

/** What is being done without a button that tells so, the newest last. */
export const working = watched<readonly { text: string }[]>([]);

/** Tells the user that something is under way, unless it is done in a moment. Gives the function that ends it. */
export function showWork(text: string) {
  const work = { text };
  const timer = setTimeout(() => working.set([...working.get(), work]), 200);
  return () => {
    clearTimeout(timer);
    if (working.get().includes(work)) working.set(working.get().filter((other) => other !== work));
  };
}
