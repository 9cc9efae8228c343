import { useCallback, useLayoutEffect, useRef } from 'react';

/**
 * Returns the same function at every render, which calls the newest `handler`. Rows that take it need not
 * re-render with their screen.
 */
export function useStableCallback<Args extends unknown[], Result>(handler: (...args: Args) => Result) {
  const newest = useRef(handler);
  useLayoutEffect(() => {
    newest.current = handler;
  });
  return useCallback((...args: Args) => newest.current(...args), []);
}
