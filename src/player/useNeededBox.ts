import { useEffect, useEffectEvent, useReducer } from 'react';
import { useAppEvent } from '../core/events/useAppEvent';
import { useOnNotification } from '../shell/notifications/useOnNotification';
import { isDialogOpen } from '../ui/interactions';
import { useInView } from '../ui/useInView';
import { useLater } from '../ui/useLater';

/** After this time, in milliseconds, a followed notification or link has opened its screen, if it has one. */
const SETTLED = 1500;

/**
 * Opens a box that the learner has to answer before the activity can continue. Following a notification or a
 * link closes all boxes, so this one opens again afterwards.
 */
export function useNeededBox(isNeeded: boolean, open: () => void) {
  const isInView = useInView();
  // Count followed notifications and links: those to this same activity, or nowhere, don't change `isInView`.
  const [followed, countFollowed] = useReducer((count: number) => count + 1, 0);
  useOnNotification('REVAMP_ACTIVITY_VIEW', countFollowed);
  const later = useLater();
  // A notification may open a box over this screen, which has to be read first.
  const comeBack = () => (isDialogOpen() ? later(comeBack, SETTLED) : countFollowed());
  useAppEvent('screen:makeRoom', () => later(comeBack, SETTLED));
  const show = useEffectEvent(open);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each followed notification or link has closed the box
  useEffect(() => {
    if (!isInView || !isNeeded) return;
    // Cancels a return that is still due: by then, somebody may have answered the box and be leaving.
    later(() => {}, 0);
    show();
  }, [isInView, isNeeded, followed]);
}
