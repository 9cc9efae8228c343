import { useEffect, useEffectEvent, useReducer } from 'react';
import { useNoticeArrival } from '../shell/notifications/useNoticeArrival';
import { useInView } from '../ui/useInView';

/**
 * Opens a box that the learner has to answer before the activity can go on. Following a notification closes
 * all boxes, so this one opens again afterwards.
 */
export function useNeededBox(isNeeded: boolean, open: () => void) {
  const isInView = useInView();
  // Count the followed notifications: one that leads to this same activity doesn't change `isInView`.
  const [notices, countNotice] = useReducer((count: number) => count + 1, 0);
  useNoticeArrival('REVAMP_ACTIVITY_VIEW', countNotice);
  const show = useEffectEvent(open);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each notice has closed the box
  useEffect(() => {
    if (isInView && isNeeded) show();
  }, [isInView, isNeeded, notices]);
}
