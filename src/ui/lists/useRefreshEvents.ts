import { NavigationContext } from '@react-navigation/native';
import { createContext, useContext, useEffect, useEffectEvent, useReducer, useRef } from 'react';
import { AppEvents } from '../../core/events/AppEvents';
import type { EventName } from '../../core/events/events';
import { PageInView } from '../useInView';
import { useIsOnline } from '../useIsOnline';

/** For tabs with a count on their labels: whether the labels are visible. Null for other tabs. */
export const TabLabelsInView = createContext<boolean | null>(null);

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
  const [changes, noteChange] = useReducer((count: number) => count + 1, 0);
  const requested = useRef(0);
  const shown = useRef(0);
  const reloads = useRef(0);
  /** Whether a reload has failed since the last event. */
  const hasFailed = useRef(false);
  const load = useEffectEvent(refresh);

  const given = names.join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the names are written out anew for each drawing
  useEffect(() => {
    const note = () => {
      hasFailed.current = false;
      noteChange();
    };
    for (const name of names) AppEvents.bind(name, note);
    return () => {
      for (const name of names) AppEvents.unbind(name, note);
    };
  }, [given]);

  // Note a change only when a reload is waiting. Keeping the focus in state would re-render every list whenever
  // a screen opens or closes.
  const handleFocus = useEffectEvent(() => {
    if (requested.current !== changes) noteChange();
  });
  useEffect(() => screen?.addListener('focus', () => handleFocus()), [screen]);

  useEffect(() => {
    // The reply to a running reload may be lost with the connection, long before the request fails.
    if (!isOnline) requested.current = shown.current;
    if (requested.current === changes || !isOnline || !(areLabelsInView ?? isPageInView)) return;
    if (areLabelsInView === null && screen?.isFocused() === false) return;
    const reload = async () => {
      requested.current = changes;
      reloads.current += 1;
      const own = reloads.current;
      const hasReply = (await load()) !== false;
      // A newer reload has cancelled this one.
      if (own !== reloads.current) return;
      if (hasReply) shown.current = changes;
      else if (!hasFailed.current) {
        // Only once: a server that keeps failing would lead to a notice at each return.
        hasFailed.current = true;
        requested.current = shown.current;
      }
    };
    void reload();
  }, [screen, isPageInView, areLabelsInView, changes, isOnline]);
}
