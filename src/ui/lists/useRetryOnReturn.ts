import { useEffect, useEffectEvent } from 'react';
import { wasAwaySince } from '../../platform/absence';
import { appState } from '../../platform/appState';
import { deviceInfo } from '../../platform/device';
import { useOnReconnect } from '../useOnReconnect';

/** Milliseconds after people's return in which loads may fail that have lost their network before. */
const LATE_FAILURES = 2000;

/**
 * For a view that replaces content which could not be loaded: retries once when the connection comes back, and
 * when people do who looked at another app meanwhile. Returns whether there is a connection.
 */
export function useRetryOnReturn(retry: (() => void) | undefined): boolean {
  const isOnline = useOnReconnect(retry);
  const ask = useEffectEvent(() => retry?.());
  useEffect(() => {
    if (deviceInfo.isBrowser || !wasAwaySince(performance.now() - LATE_FAILURES)) return;
    if (appState.current() !== 'active') return appState.onReturn(() => ask());
    const timer = setTimeout(() => ask(), LATE_FAILURES);
    return () => clearTimeout(timer);
  }, []);
  return isOnline;
}
