import { useEffect, useRef } from 'react';
import { useInView } from '../../media/useInView';

/** What was shown may have been answered on the screen that lay above. */
export function useLoadAgainOnFocus(refresh: () => unknown, isEnabled = true) {
  const isInView = useInView();
  const wasInView = useRef(true);
  useEffect(() => {
    if (isInView && !wasInView.current && isEnabled) void refresh();
    wasInView.current = isInView;
  }, [isInView, isEnabled, refresh]);
}
