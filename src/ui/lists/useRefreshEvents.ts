import { createContext, useContext, useEffect } from 'react';
import { AppEvents } from '../../core/events/AppEvents';
import type { EventName } from '../../core/events/events';
import { useOwedReload } from './useOwedReload';

/** For tabs with a count on their labels: whether the labels are visible. Null for other tabs. */
export const TabLabelsInView = createContext<boolean | null>(null);

/**
 * Reloads a list after any of the named events, as soon as it is visible and there is a connection. Several events
 * lead to one reload. If `refresh` resolves with false, the reload is repeated (`useOwedReload`).
 */
export function useRefreshEvents(names: readonly EventName[], refresh: () => unknown) {
  const noteChange = useOwedReload(refresh, { areLabelsInView: useContext(TabLabelsInView) });
  const given = names.join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: callers pass a new array at each render
  useEffect(() => {
    const listen = () => noteChange();
    for (const name of names) AppEvents.bind(name, listen);
    return () => {
      for (const name of names) AppEvents.unbind(name, listen);
    };
  }, [given]);
}
