import { useEffect, useEffectEvent } from 'react';
import { retryAfterAbsence } from '../../platform/retryAfterAbsence';
import { useOnReconnect } from '../useOnReconnect';

/**
 * For a view that replaces content which could not be loaded: retries once when the connection comes back,
 * and when people come back from another app. Returns whether there is a connection.
 */
export function useRetryOnReturn(retry: (() => void) | undefined): boolean {
  const isOnline = useOnReconnect(retry);
  const ask = useEffectEvent(() => retry?.());
  useEffect(() => retryAfterAbsence(() => ask()), []);
  return isOnline;
}
