import { useEffect, useRef } from 'react';
import { session } from '../../core/session/session';
import { useInView } from '../useInView';

/**
 * Reloads when the user comes back to this screen: requests it lists may have been answered on the screen
 * above. Skipped offline, where a reload brings nothing new.
 */
export function useLoadAgainOnFocus(refresh: () => unknown, isEnabled = true) {
  const isInView = useInView();
  const wasInView = useRef(true);
  useEffect(() => {
    if (isInView && !wasInView.current && isEnabled && session.getOnlineStatus()) void refresh();
    wasInView.current = isInView;
  }, [isInView, isEnabled, refresh]);
}
