import { useEffect, useEffectEvent, useReducer } from 'react';
import { useInView } from '../media/useInView';
import { useNoticeArrival } from '../shell/notifications/useNoticeArrival';

/** Opens a box without which its activity leads nowhere, and again after a tapped notice, which closes every box. */
export function useNeededBox(isNeeded: boolean, open: () => void) {
  const isInView = useInView();
  // It may lead back to this same activity, which then was in view all the time.
  const [notices, countNotice] = useReducer((count: number) => count + 1, 0);
  useNoticeArrival('REVAMP_ACTIVITY_VIEW', countNotice);
  const show = useEffectEvent(open);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each notice has closed the box
  useEffect(() => {
    if (isInView && isNeeded) show();
  }, [isInView, isNeeded, notices]);
}
