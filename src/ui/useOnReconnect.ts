import { useEffect, useEffectEvent, useRef } from 'react';
import { useIsOnline } from './useIsOnline';

/** Calls the function each time the connection comes back. Returns whether there is one. */
export function useOnReconnect(act: (() => void) | undefined): boolean {
  const isOnline = useIsOnline();
  const wasOnline = useRef(isOnline);
  const notify = useEffectEvent(() => act?.());
  useEffect(() => {
    if (isOnline && !wasOnline.current) notify();
    wasOnline.current = isOnline;
  }, [isOnline]);
  return isOnline;
}
