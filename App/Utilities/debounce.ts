export type Debounced<Given extends unknown[]> = ((...given: Given) => void) & {
  /** Makes the call that is still due at once. */
  flush: () => void;
  cancel: () => void;
};

/**
 * Makes only the last of several calls, once they have rested for `wait`. While they go on, one is made at least every
 * `longest`.
 */
export function debounce<Given extends unknown[]>(
  call: (...given: Given) => void,
  wait: number,
  longest = Infinity,
): Debounced<Given> {
  let due: Given | undefined;
  let timer: ReturnType<typeof setTimeout>;
  let lastAsked = -Infinity;
  let lastMade = 0;

  const cancel = () => {
    clearTimeout(timer);
    due = undefined;
  };

  const flush = () => {
    if (!due) return;
    const given = due;
    cancel();
    lastMade = Date.now();
    call(...given);
  };

  const ask = (...given: Given) => {
    const now = Date.now();
    if (now - lastAsked >= wait) lastMade = now;
    lastAsked = now;
    cancel();
    due = given;
    timer = setTimeout(flush, Math.min(wait, lastMade + longest - now));
  };

  return Object.assign(ask, { flush, cancel });
}
