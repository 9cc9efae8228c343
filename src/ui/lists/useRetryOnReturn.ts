import { useEffect, useEffectEvent, useRef } from 'react';
import { useIsOnline } from '../useIsOnline';

/**
 * For what stands in place of something that could not be loaded: asks again once when the connection comes back.
 * Says whether there is one.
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
