import { type PropsWithChildren, useEffect } from 'react';

let last: Element | null;

/** The browser itself counts the taps of a double tap. */
function dropStray(tap: MouseEvent) {
  const pressed = (tap.target as Element).closest('[role], input, textarea');
  if (tap.detail > 1 && pressed !== last) {
    tap.preventDefault();
    tap.stopPropagation();
  }
  last = pressed;
}

/** Windows lie outside the app's own part of the page, so it listens to all of it. */
export function TapGuard({ children }: PropsWithChildren) {
  useEffect(() => {
    addEventListener('click', dropStray, true);
    return () => removeEventListener('click', dropStray, true);
  }, []);
  return children;
}
