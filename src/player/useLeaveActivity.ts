import { useEffect, useRef, useState } from 'react';
import { steadyTime } from '../core/dates/measuredTime';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showAlert } from '../core/notices';
import { useInView } from '../media/useInView';
import type { AnalyticsTracker } from './analytics/AnalyticsTracker';
import { leaveActivity } from './analytics/leaveActivity';

/**
 * Holds an open activity's tracker, and leaves the activity once at a time: while `isLeaving`, the closing save is
 * under way and covers the player.
 */
export function useLeaveActivity() {
  const held = useRef<AnalyticsTracker | null>(null);
  const isUnderWay = useRef(false);
  const [isLeaving, setIsLeaving] = useState(false);
  const [isCompleting, setIsCompleting] = useState(false);

  // Another screen may lie over this one for a while, and then lead back to it.
  const isInView = useInView();
  const isInViewNow = useRef(isInView);
  const hasLeft = useRef(false);
  /** The way on, which would close the screen above. */
  const waiting = useRef<(() => void) | null>(null);
  useEffect(() => {
    isInViewNow.current = isInView;
    if (isInView) {
      waiting.current?.();
      waiting.current = null;
    } else if (hasLeft.current) {
      hasLeft.current = false;
      isUnderWay.current = false;
      setIsLeaving(false);
      setIsCompleting(false);
    }
  }, [isInView]);

  /** With a `completionTime` the learner sees for at least so long that the activity is being completed. */
  const leave = (onLeft: (isSaved: boolean) => void, completionTime = 0) => {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setIsLeaving(true);
    setIsCompleting(completionTime > 0);
    const tracker = held.current;
    held.current = null;
    const end = steadyTime() + completionTime;
    void leaveActivity(tracker, (isSaved) => {
      const goOn = () => {
        hasLeft.current = true;
        onLeft(isSaved);
      };
      const goOnInView = () => {
        if (isInViewNow.current) goOn();
        else waiting.current = goOn;
      };
      const rest = isSaved ? end - steadyTime() : 0;
      if (rest > 0) setTimeout(goOnInView, rest);
      else goOnInView();
    });
  };
  /** The same after a question, which nobody is asked who is on the way out. */
  const askToLeave = (onLeft: () => void) => {
    if (isUnderWay.current) return;
    const { common, module } = CurrentLanguage.Language;
    showAlert({
      title: common.alert.closeConfirmationText,
      message: module.alert.closeActivityConfirmationText,
      buttons: [{ text: common.noText }, { text: common.yesText, onPress: () => leave(onLeft) }],
      isCancelable: true,
    });
  };
  /** Without a wait: for players that close or turn to another language. */
  const drop = () => {
    const tracker = held.current;
    held.current = null;
    tracker?.stopTracking().catch(() => undefined);
  };
  const hold = (tracker: AnalyticsTracker) => {
    held.current = tracker;
  };
  return { isLeaving, isCompleting, leave, askToLeave, hold, drop, tracker: held };
}

export type Leaving = ReturnType<typeof useLeaveActivity>;
