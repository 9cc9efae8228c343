import { NavigationContext } from '@react-navigation/native';
import { createContext, useContext, useEffect, useEffectEvent, useReducer, useRef } from 'react';
import { AppEvents } from '../../core/events/AppEvents';
import type { EventName } from '../../core/events/events';
import { PageInView } from '../useInView';
import { useIsOnline } from '../useIsOnline';

/** For tabs with a count on their labels: whether the labels are visible. Null for other tabs. */
export const TabLabelsInView = createContext<boolean | null>(null);

interface Missing {
  isRequested: boolean;
  /** Whether a reload has failed since the last event. */
  hasFailed: boolean;
}

/**
 * Reloads a list after any of the named events: at once when the list is visible, otherwise when it becomes
 * visible again. Several events lead to one reload. Offline, the reload waits for the connection. If `refresh`
 * resolves with false, the reload is repeated: once when the list comes back, and each time the connection does.
 */
export function useRefreshEvents(names: readonly EventName[], refresh: () => unknown) {
  const screen = useContext(NavigationContext);
  const isPageInView = useContext(PageInView);
  const areLabelsInView = useContext(TabLabelsInView);
  const isOnline = useIsOnline();
  const [events, countEvent] = useReducer((count: number) => count + 1, 0);
  /** What the list doesn't show yet; null if it is up to date. Each event and each repetition replaces it. */
  const missing = useRef<Missing | null>(null);

  const given = names.join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: callers pass a new array at each render
  useEffect(() => {
    const note = () => {
      missing.current = { isRequested: false, hasFailed: false };
      countEvent();
    };
    for (const name of names) AppEvents.bind(name, note);
    return () => {
      for (const name of names) AppEvents.unbind(name, note);
    };
  }, [given]);

  const reloadIfNeeded = useEffectEvent(async () => {
    // The reply to a running reload may be lost with the connection, long before the request fails.
    if (!isOnline && missing.current) missing.current = { ...missing.current, isRequested: false };
    const own = missing.current;
    if (!own || own.isRequested || !isOnline || !(areLabelsInView ?? isPageInView)) return;
    if (areLabelsInView === null && screen?.isFocused() === false) return;
    own.isRequested = true;
    const hasReply = (await refresh()) !== false;
    // A newer reload has cancelled this one, or is about to.
    if (own !== missing.current) return;
    if (hasReply) missing.current = null;
    // Only once: a server that keeps failing would lead to a notice at each return.
    else if (!own.hasFailed) missing.current = { isRequested: false, hasFailed: true };
  });
  // Keeping the focus in state would re-render every list whenever a screen opens or closes.
  useEffect(() => screen?.addListener('focus', () => void reloadIfNeeded()), [screen]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a reload may have waited for any of them
  useEffect(() => void reloadIfNeeded(), [screen, isPageInView, areLabelsInView, events, isOnline]);
}
