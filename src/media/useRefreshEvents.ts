import { NavigationContext } from '@react-navigation/native';
import { createContext, useContext, useEffect, useEffectEvent, useReducer, useRef } from 'react';
import { AppEvents } from '../core/events/AppEvents';
import type { EventName } from '../core/events/events';
import { useIsOnline } from '../ui/useIsOnline';
import { PageInView } from './useInView';

/** For tabs whose labels count what they hold: whether the labels are in view. */
export const TabLabelsInView = createContext<boolean | null>(null);

/**
 * Loads a list anew after any of the events: at once when it is in view, otherwise as soon as it is again.
 * However many there were, that is one load. Offline, nothing new would come: it waits for the connection.
 */
export function useRefreshEvents(names: readonly EventName[], refresh: () => unknown) {
  const screen = useContext(NavigationContext);
  const isPageInView = useContext(PageInView);
  const areLabelsInView = useContext(TabLabelsInView);
  const isOnline = useIsOnline();
  const [changes, noteChange] = useReducer((count: number) => count + 1, 0);
  const shown = useRef(0);
  const load = useEffectEvent(refresh);

  const given = names.join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the names are written out anew for each drawing
  useEffect(() => {
    const note = () => noteChange();
    for (const name of names) AppEvents.bind(name, note);
    return () => {
      for (const name of names) AppEvents.unbind(name, note);
    };
  }, [given]);

  useEffect(() => {
    if (shown.current === changes || !isOnline || !(areLabelsInView ?? isPageInView)) return;
    // Asked only while a load waits: a state would draw every list anew whenever a screen comes or goes.
    if (areLabelsInView === null && screen?.isFocused() === false) {
      return screen.addListener('focus', () => noteChange());
    }
    shown.current = changes;
    void load();
  }, [screen, isPageInView, areLabelsInView, changes, isOnline]);
}
