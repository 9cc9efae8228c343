import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { ActivityTypes } from '../../core/activityTypes';
import type { ActivityAddress } from '../ActivityLoader';
import { ActivityItemsUsageAnalyticsModel } from '../analytics/ActivityItemsUsageAnalyticsModel';
import { AnalyticsTracker } from '../analytics/AnalyticsTracker';
import type { DocumentActivity } from './DocumentActivity';
import { keepVisit } from './requests';

/** The address is that of the language variant that is open. */
interface ReadingOptions extends ActivityAddress {
  document: DocumentActivity;
  /** Gets the tracker of this visit. */
  onStart: (tracker: AnalyticsTracker) => void;
  onEnd: () => void;
  /** Whether the save that is about to be made completes the document. */
  completesNow: () => boolean;
}

const GLANCE = 1000;

/** Which page is open, and how long each one has been looked at. */
export function useReading({ document, completesNow, ...options }: ReadingOptions) {
  const [usage] = useState(
    () =>
      new ActivityItemsUsageAnalyticsModel({
        activityItemsCount: document.convertedPagesInfo.length,
        previousUsageAnalytics: document.usageAnalytics,
      }),
  );
  // All of it seen, what is missing is the button below the last page.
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
  const creditedTime = useRef(0);
  /** Whether each page's picture shows; those that are still on their way are not in it. */
  const [pictures] = useState(() => new Map<number, boolean>());
  const isRead = () => usage.isUsageComplete((index) => pictures.get(index) === false);

  /** The time since the last call belongs to the page that is open, if there is anything to see. */
  const credit = () => {
    const time = tracker.current?.getCurrentTotalActiveTime() ?? 0;
    if (pictures.get(openPage.current)) {
      usage.updateCurrentUsageAnalytics(openPage.current + 1, time - creditedTime.current);
    }
    creditedTime.current = time;
    setProgress(readProgress());
    setIsWholeSeen(isRead());
  };
  const notePicture = (index: number, isShown: boolean) => {
    credit();
    // Without a connection nobody knows whether the picture is missing.
    if (isShown || AppHelper.getOnlineStatus()) pictures.set(index, isShown);
  };

  const start = useEffectEvent(() => {
    const { activityId, moduleId, isHostedModule } = options;
    tracker.current = new AnalyticsTracker({
      updateCurrentUsageAnalytics: () => {
        credit();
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

  // A page counts as seen while it is read, not only once it is left: the last one is never turned.
  const look = useEffectEvent(() => {
    credit();
    return usage.currentUsageAnalytics[openPage.current] > 0;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each page anew
  useEffect(() => {
    const timer = setInterval(() => look() && clearInterval(timer), GLANCE);
    return () => clearInterval(timer);
  }, [page]);

  const turnTo = (next: number) => {
    credit();
    openPage.current = next;
    setPage(next);
  };
  return {
    firstPage,
    page,
    turnTo,
    notePicture,
    progress,
    /** All pages were open at some time. */
    isWholeSeen,
    isRead,
  };
}
