import { useEffect, useEffectEvent, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import type { OpenActivity } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { useItemTimes } from '../analytics/useItemTimes';
import type { DocumentActivity } from './DocumentActivity';
import { keepVisit } from './requests';

export type ReadingProps = ActivityPlayerProps & OpenActivity<DocumentActivity>;

/**
 * Tracks which page is open and how long the learner has looked at each. `completesNow` says whether the next
 * save completes the document.
 */
export function useReading(props: ReadingProps, completesNow: () => boolean) {
  const { details: document } = props;
  const count = document.convertedPagesInfo.length;
  /** Whether each page's picture is visible. Pages that are still loading have no entry. */
  const [pictures] = useState(() => new Map<number, boolean>());
  const { usage, first, open, turnTo, addTime } = useItemTimes(props, {
    count,
    // If all pages were read but the document isn't complete, open the last page: the learner only has to press
    // the button there.
    getFirst: (earlier) =>
      earlier.isUsageAlreadyComplete() && !document.isComplete ? count - 1 : earlier.getCurrentUsageIndex(),
    isCounted: (index) => pictures.get(index) === true,
    completesNow,
    onStart: () => {
      const { isNewActivity, infoIconModalRef } = props;
      props.fetchStatusAndShowInfoIcon(isNewActivity, document.cumulativeTimeSpent, infoIconModalRef);
    },
    onTime: () => {
      setProgress(readProgress());
      setIsWholeSeen(isRead());
    },
  });
  const [isWholeSeen, setIsWholeSeen] = useState(() => usage.isUsageAlreadyComplete());
  const readProgress = () => (document.isComplete ? 100 : usage.getUsageCompletionPercentage(true));
  const [progress, setProgress] = useState(readProgress);
  const isRead = () => usage.isUsageComplete((index) => pictures.get(index) === false);

  const handlePicture = (index: number, isShown: boolean) => {
    addTime();
    // Offline, a picture may fail to load though the server has it: don't count it as missing.
    if (isShown || AppHelper.getOnlineStatus()) pictures.set(index, isShown);
  };

  const keep = useEffectEvent(() => {
    const { variantActivityId: activityId, moduleId, isHostedModule } = props;
    const address = { activityId, moduleId, isHostedModule };
    void keepVisit(address, usage.getCurrentUsageAnalytics(), completesNow());
  });
  // This has to come after `useItemTimes`, whose last save adds the time on the last page.
  useEffect(() => () => keep(), []);

  return {
    firstPage: first,
    page: open,
    turnTo,
    handlePicture,
    progress,
    /** Whether all pages have been seen, on this visit or an earlier one. */
    isWholeSeen,
    isRead,
  };
}
