import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { ActivityTypes } from '../../core/activityTypes';
import type { ActivityAddress } from '../ActivityLoader';
import { ActivityItemsUsageAnalyticsModel } from '../analytics/ActivityItemsUsageAnalyticsModel';
import { AnalyticsTracker } from '../analytics/AnalyticsTracker';
import type { DocumentActivity } from './DocumentActivity';
import { keepVisit } from './requests';

/** The address of the language variant that is open. */
interface ReadingOptions extends ActivityAddress {
  document: DocumentActivity;
  /** Receives the tracker of this visit. */
  onStart: (tracker: AnalyticsTracker) => void;
  onEnd: () => void;
  /** Whether the next save completes the document. */
  completesNow: () => boolean;
}

const CHECK_INTERVAL = 1000;

/** Tracks which page is open and how long the learner has looked at each. */
export function useReading({ document, completesNow, ...options }: ReadingOptions) {
  const [usage] = useState(
    () =>
      new ActivityItemsUsageAnalyticsModel({
        activityItemsCount: document.convertedPagesInfo.length,
        previousUsageAnalytics: document.usageAnalytics,
      }),
  );
  // If all pages were read but the document isn't complete, open the last page: the learner only has to press
  // the button there.
  const [firstPage] = useState(() =>
    usage.isUsageAlreadyComplete() && !document.isComplete
      ? document.convertedPagesInfo.length - 1
      : usage.getCurrentUsageIndex(),
  );
  const [page, setPage] = useState(firstPage);
  const [isWholeSeen, setIsWholeSeen] = useState(() => usage.isUsageAlreadyComplete());
  const readProgress = () => (document.isComplete ? 100 : usage.getUsageCompletionPercentage(true));
  const [progress, setProgress] = useState(readProgress);
  const openPage = useRef(firstPage);
  const tracker = useRef<AnalyticsTracker | null>(null);
  const addedTime = useRef(0);
  /** Whether each page's picture is visible. Pages that are still loading have no entry. */
  const [pictures] = useState(() => new Map<number, boolean>());
  const isRead = () => usage.isUsageComplete((index) => pictures.get(index) === false);

  /** Adds the time since the last call to the open page, if its picture is visible. */
  const addTime = () => {
    const time = tracker.current?.getCurrentTotalActiveTime() ?? 0;
    if (pictures.get(openPage.current)) {
      usage.updateCurrentUsageAnalytics(openPage.current + 1, time - addedTime.current);
    }
    addedTime.current = time;
    setProgress(readProgress());
    setIsWholeSeen(isRead());
  };
  const notePicture = (index: number, isShown: boolean) => {
    addTime();
    // Offline, a picture may fail to load though the server has it: don't count it as missing.
    if (isShown || AppHelper.getOnlineStatus()) pictures.set(index, isShown);
  };

  const start = useEffectEvent(() => {
    const { activityId, moduleId, isHostedModule } = options;
    tracker.current = new AnalyticsTracker({
      updateCurrentUsageAnalytics: () => {
        addTime();
        return { metaData: usage.getCurrentUsageAnalytics(), markComplete: completesNow() };
      },
      analyticsId: document.analyticsId,
      activityId,
      activityType: ActivityTypes.DIGITAL_WHITEBOARD,
      isHostedModule,
      moduleId,
      isActualTimeSpent: true,
    });
    tracker.current.setControlTimeout();
    options.onStart(tracker.current);
  });
  const end = useEffectEvent(() => {
    options.onEnd();
    void keepVisit(options, usage.getCurrentUsageAnalytics(), completesNow());
  });
  useEffect(() => {
    start();
    return () => end();
  }, []);

  // Count the time while the page is open, not only when the learner turns it: the last page is never turned.
  const checkOpenPage = useEffectEvent(() => {
    addTime();
    return usage.currentUsageAnalytics[openPage.current] > 0;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page anew
  useEffect(() => {
    const timer = setInterval(() => checkOpenPage() && clearInterval(timer), CHECK_INTERVAL);
    return () => clearInterval(timer);
  }, [page]);

  const turnTo = (next: number) => {
    addTime();
    openPage.current = next;
    setPage(next);
  };
  return {
    firstPage,
    page,
    turnTo,
    notePicture,
    progress,
    /** Whether all pages have been seen, on this visit or an earlier one. */
    isWholeSeen,
    isRead,
  };
}
