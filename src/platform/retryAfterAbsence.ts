import { wasAwaySince } from './absence';
import { appState } from './appState';
import { deviceInfo } from './device';

/** For this long after people return, in milliseconds, loads that had lost their network may still fail. */
const LATE_FAILURES = 2000;

/**
 * Call this after a failure. If people look at another app, or just did, it retries once they are back, and
 * returns a function that cancels this.
 */
export function retryAfterAbsence(retry: () => void): (() => void) | undefined {
  if (deviceInfo.isBrowser || !wasAwaySince(performance.now() - LATE_FAILURES)) return;
  if (appState.current() !== 'active') return appState.onReturn(retry);
  const timer = setTimeout(retry, LATE_FAILURES);
  return () => clearTimeout(timer);
}
