import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useEffectEvent, useReducer, useRef } from 'react';
import { PageInView } from '../useInView';
import { useIsOnline } from '../useIsOnline';

interface Owed {
  isRequested: boolean;
  /** Whether a reload has failed since the list became outdated. */
  hasFailed: boolean;
}

/**
 * Returns a function to call when a list is outdated. The list then reloads once: at once when it is visible,
 * otherwise when it becomes visible again. Offline, the reload waits for the connection. If `refresh` resolves with
 * false, the reload is repeated: once when the list comes back, and each time the connection does. If
 * `areLabelsInView` is given, it decides whether the list counts as visible.
 */
export function useOwedReload(refresh: () => unknown, areLabelsInView: boolean | null = null) {
  const screen = useContext(NavigationContext);
  const isPageInView = useContext(PageInView);
  const isOnline = useIsOnline();
  const [changes, countChange] = useReducer((count: number) => count + 1, 0);
  /** Null if the list is up to date. Each change and each repetition replaces it. */
  const owed = useRef<Owed | null>(null);

  const reloadIfOwed = useEffectEvent(async () => {
    // The reply to a running reload may be lost with the connection, long before the request fails.
    if (!isOnline && owed.current) owed.current = { ...owed.current, isRequested: false };
    const own = owed.current;
    const isVisible = areLabelsInView ?? (isPageInView && screen?.isFocused() !== false);
    if (!own || own.isRequested || !isOnline || !isVisible) return;
    own.isRequested = true;
    const hasReply = (await refresh()) !== false;
    // A newer reload has cancelled this one, or is about to.
    if (own !== owed.current) return;
    if (hasReply) owed.current = null;
    // Only once: a server that keeps failing would lead to a notice at each return.
    else if (!own.hasFailed) owed.current = { isRequested: false, hasFailed: true };
  });
  // Keeping the focus in state would re-render every list whenever a screen opens or closes.
  useEffect(() => screen?.addListener('focus', () => void reloadIfOwed()), [screen]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a reload may have waited for any of them
  useEffect(() => void reloadIfOwed(), [screen, isPageInView, areLabelsInView, changes, isOnline]);

  return useCallback(() => {
    owed.current = { isRequested: false, hasFailed: false };
    countChange();
  }, []);
}
