import { type PropsWithChildren, useEffect } from 'react';

let first: Element | null;
let follows = false;

export const isRepeated = () => follows;

/** The browser itself counts the taps that follow each other: all are meant for what the first of them pressed. */
function dropStray(tap: MouseEvent) {
  const pressed = (tap.target as Element).closest('[role], input, textarea');
  follows = tap.detail > 1;
  if (!follows) {
    first = pressed;
  } else if (pressed !== first) {
    tap.preventDefault();
    tap.stopPropagation();
  }
}

/** Windows lie outside the app's own part of the page, so it listens to all of it. */
export function TapGuard({ children }: PropsWithChildren) {
  useEffect(() => {
    addEventListener('click', dropStray, true);
    return () => removeEventListener('click', dropStray, true);
  }, []);
  return children;
}
