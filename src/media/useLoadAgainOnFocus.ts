import { useEffect, useRef } from 'react';
import { session } from '../core/session/session';
import { useInView } from './useInView';

/** What was shown may have been answered on the screen that lay above. Offline, nothing new would come. */
export function useLoadAgainOnFocus(refresh: () => unknown, isEnabled = true) {
  const isInView = useInView();
  const wasInView = useRef(true);
  useEffect(() => {
    if (isInView && !wasInView.current && isEnabled && session.getOnlineStatus()) void refresh();
    wasInView.current = isInView;
  }, [isInView, isEnabled, refresh]);
}
