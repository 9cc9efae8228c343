import { useEffect, useEffectEvent, useRef } from 'react';
import { useIsOnline } from '../useIsOnline';

/**
 * For a view that replaces content which could not be loaded: retries once when the connection comes back.
 * Returns whether there is a connection.
 */
export function useRetryOnReturn(retry: (() => void) | undefined): boolean {
  const isOnline = useIsOnline();
  const wasOnline = useRef(isOnline);
  const ask = useEffectEvent(() => retry?.());
  useEffect(() => {
    if (isOnline && !wasOnline.current) ask();
    wasOnline.current = isOnline;
  }, [isOnline]);
  return isOnline;
}
