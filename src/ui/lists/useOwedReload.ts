import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useEffectEvent, useReducer, useRef } from 'react';
import { PageInView } from '../useInView';
import { useIsOnline } from '../useIsOnline';

interface Owed {
  isRequested: boolean;
  /** Whether a reload has failed since the list became outdated. */
  hasFailed: boolean;
  /** An urgent change, for which the reload doesn't wait for `mayLoad`. Later reloads share it until one succeeds. */
  urgent?: { isLoaded: boolean };
}

interface Conditions {
  /** If given, this decides whether the list counts as visible. */
  areLabelsInView?: boolean | null;
  /** While false, reloads wait as they do without a connection. An urgent one does so only after it has failed. */
  mayLoad?: boolean;
  /** Ends a running reload that has to wait again. */
  cancel?: () => void;
}

/**
 * Returns a function to call when a list is outdated. The list then reloads once: at once when it is visible,
 * otherwise when it becomes visible again. Offline, the reload waits for the connection. If `refresh` resolves with
 * false, the reload is repeated: once when the list comes back, and each time the connection or `mayLoad` does.
 */
export function useOwedReload(
  refresh: () => unknown,
  { areLabelsInView = null, mayLoad = true, cancel }: Conditions = {},
) {
  const screen = useContext(NavigationContext);
  const isPageInView = useContext(PageInView);
  const isOnline = useIsOnline();
  const [changes, countChange] = useReducer((count: number) => count + 1, 0);
  /** Null if the list is up to date. Each change and each repetition replaces it. */
  const owed = useRef<Owed | null>(null);

  const reloadIfOwed = useEffectEvent(async () => {
    const own = owed.current;
    if (!own) return;
    const hasToWait = !mayLoad && own.urgent?.isLoaded !== false;
    if (hasToWait || !isOnline) {
      // The reply to a running reload may be lost with the connection, long before the request fails.
      if (own.isRequested) cancel?.();
      // Until the connection is back, people may have read on: the repeated reload isn't urgent.
      owed.current = { ...own, isRequested: false, urgent: own.isRequested ? undefined : own.urgent };
      return;
    }
    const isVisible = areLabelsInView ?? (isPageInView && screen?.isFocused() !== false);
    if (own.isRequested || !isVisible) return;
    own.isRequested = true;
    const hasReply = (await refresh()) !== false;
    if (hasReply && own.urgent) own.urgent.isLoaded = true;
    // A newer reload has cancelled this one, or is about to.
    if (own !== owed.current) return;
    if (hasReply) owed.current = null;
    // Only once: a server that keeps failing would lead to a notice at each return.
    else if (!own.hasFailed) owed.current = { isRequested: false, hasFailed: true };
  });
  // Keeping the focus in state would re-render every list whenever a screen opens or closes.
  useEffect(() => screen?.addListener('focus', () => void reloadIfOwed()), [screen]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a reload may have waited for any of them
  useEffect(() => void reloadIfOwed(), [screen, isPageInView, areLabelsInView, changes, isOnline, mayLoad]);

  return useCallback((isUrgent = false) => {
    owed.current = {
      isRequested: false,
      hasFailed: false,
      urgent: isUrgent ? { isLoaded: false } : owed.current?.urgent,
    };
    countChange();
  }, []);
}
