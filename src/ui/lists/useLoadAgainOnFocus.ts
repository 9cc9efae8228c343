import { useEffect, useRef } from 'react';
import { useAppEvent } from '../../core/events/useAppEvent';
import { session } from '../../core/session/session';
import { useInView } from '../useInView';

/**
 * Reloads when the user comes back to this screen, as requests it lists may have been answered on the screen
 * above, or to the app after a long absence. Skipped offline, where a reload brings nothing new.
 */
export function useLoadAgainOnFocus(refresh: () => unknown, isEnabled = true) {
  const isInView = useInView();
  const wasInView = useRef(true);
  useEffect(() => {
    if (isInView && !wasInView.current && isEnabled && session.getOnlineStatus()) void refresh();
    wasInView.current = isInView;
  }, [isInView, isEnabled, refresh]);
  useAppEvent('refreshOutdated', () => {
    if (isInView && isEnabled && session.getOnlineStatus()) void refresh();
  });
}
