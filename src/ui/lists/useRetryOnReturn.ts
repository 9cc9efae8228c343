import { useEffect, useEffectEvent } from 'react';
import { retryAfterAbsence } from '../../platform/retryAfterAbsence';
import { useOnReconnect } from '../useOnReconnect';

/**
 * For content that could not be loaded: retries once when the connection comes back, and when people come back from
 * another app. Leave `retry` undefined as long as nothing has failed. Returns whether there is a connection.
 */
export function useRetryOnReturn(retry: (() => void) | undefined): boolean {
  const isOnline = useOnReconnect(retry);
  const ask = useEffectEvent(() => retry?.());
  const hasFailed = retry !== undefined;
  useEffect(() => (hasFailed ? retryAfterAbsence(() => ask()) : undefined), [hasFailed]);
  return isOnline;
}
