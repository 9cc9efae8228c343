import { useCallback, useEffect, useRef } from 'react';

/** Runs something in a moment, but not once the screen is left. A new call replaces the one before. */
export function useLater() {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  return useCallback((run: () => void, delay: number) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(run, delay);
  }, []);
}
