import { useCallback, useLayoutEffect, useRef } from 'react';

/** One function for as long as its component lives: rows that take it need not be drawn anew with their screen. */
export function useSteadyHandler<Args extends unknown[], Result>(handler: (...args: Args) => Result) {
  const newest = useRef(handler);
  useLayoutEffect(() => {
    newest.current = handler;
  });
  return useCallback((...args: Args) => newest.current(...args), []);
}
