import { useCallback, useLayoutEffect, useRef } from 'react';

/** A function that stays the same and calls the newest `callback`: for memoised parts and for calls that come late. */
export function useNewest<Arguments extends unknown[], Result>(
  callback: (...given: Arguments) => Result,
): (...given: Arguments) => Result {
  const newest = useRef(callback);
  useLayoutEffect(() => {
    newest.current = callback;
  });
  return useCallback((...given) => newest.current(...given), []);
}
