import { useCallback, useEffect, useRef } from 'react';
import { useStableCallback } from './useStableCallback';

const PAUSE = 100;

/** Runs `action` a moment after the first call, once for all calls until then. */
export function useThrottled(action: () => void): () => void {
  const run = useStableCallback(action);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(
    () => () => {
      clearTimeout(timer.current);
      timer.current = undefined;
    },
    [],
  );
  return useCallback(() => {
    timer.current ??= setTimeout(() => {
      timer.current = undefined;
      run();
    }, PAUSE);
  }, [run]);
}
