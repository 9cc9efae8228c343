import { useEffect, useRef, useState } from 'react';
import { monotonicTime } from '../core/dates/measuredTime';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showAlert } from '../core/notices';
import { useInView } from '../ui/useInView';
import type { AnalyticsTracker } from './analytics/AnalyticsTracker';
import { leaveActivity } from './analytics/leaveActivity';

/**
 * Keeps an open activity's tracker, and saves with it when the learner leaves. `isLeaving` is true during
 * that save: the player is covered then, and further attempts to leave do nothing.
 */
export function useLeaveActivity() {
  const trackerRef = useRef<AnalyticsTracker | null>(null);
  const isUnderWay = useRef(false);
  const [isLeaving, setIsLeaving] = useState(false);
  const [isCompleting, setIsCompleting] = useState(false);

  // Another screen may cover the activity, and the learner may come back from there.
  const isInView = useInView();
  const isInViewNow = useRef(isInView);
  const hasLeft = useRef(false);
  /**
   * Closes the activity after its save. It has to wait while another screen is in front, or it would close
   * that one.
   */
  const pendingLeave = useRef<(() => void) | null>(null);
  useEffect(() => {
    isInViewNow.current = isInView;
    if (isInView) {
      pendingLeave.current?.();
      pendingLeave.current = null;
    } else if (hasLeft.current) {
      hasLeft.current = false;
      isUnderWay.current = false;
      setIsLeaving(false);
      setIsCompleting(false);
    }
  }, [isInView]);

  /**
   * Saves and then calls `onLeft`. With a `completionTime`, the learner sees "completing" for at least that
   * many milliseconds.
   */
  const leave = (onLeft: (isSaved: boolean) => void, completionTime = 0) => {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setIsLeaving(true);
    setIsCompleting(completionTime > 0);
    const tracker = trackerRef.current;
    trackerRef.current = null;
    const end = monotonicTime() + completionTime;
    void leaveActivity(tracker, (isSaved) => {
      const goOn = () => {
        hasLeft.current = true;
        onLeft(isSaved);
      };
      const goOnInView = () => {
        if (isInViewNow.current) goOn();
        else pendingLeave.current = goOn;
      };
      const rest = isSaved ? end - monotonicTime() : 0;
      if (rest > 0) setTimeout(goOnInView, rest);
      else goOnInView();
    });
  };
  /** Asks the learner before leaving, unless the activity is being left already. */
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
  /** Starts the last save without waiting for it, for players that close or change their language. */
  const drop = () => {
    const tracker = trackerRef.current;
    trackerRef.current = null;
    tracker?.stopTracking().catch(() => undefined);
  };
  const hold = (tracker: AnalyticsTracker) => {
    trackerRef.current = tracker;
  };
  return { isLeaving, isCompleting, leave, askToLeave, hold, drop, tracker: trackerRef };
}

export type Leaving = ReturnType<typeof useLeaveActivity>;
