import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { OpenActivity } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { useVisit } from '../useVisit';
import { ActivityItemsUsageAnalyticsModel } from './ActivityItemsUsageAnalyticsModel';
import type { AnalyticsTracker } from './AnalyticsTracker';

type PropsWithItems = ActivityPlayerProps & OpenActivity<{ analyticsId: number; usageAnalytics: unknown[] }>;

interface ItemTimesOptions {
  /** How many pages or cards the activity has. */
  count: number;
  /** Which one opens first, from 0. */
  getFirst: (usage: ActivityItemsUsageAnalyticsModel) => number;
  /** Whether the time on this one counts at the moment. Without this function, it always does. */
  isCounted?: (index: number) => boolean;
  /** Whether the next save completes the activity. */
  completesNow: () => boolean;
  onStart: () => void;
  /** Called after time was added. */
  onTime: () => void;
}

const CHECK_INTERVAL = 1000;

/** Tracks which page or card of an activity is open, and how long each was. */
export function useItemTimes(props: PropsWithItems, options: ItemTimesOptions) {
  const { count, getFirst, isCounted, completesNow, onStart, onTime } = options;
  const [usage] = useState(
    () =>
      new ActivityItemsUsageAnalyticsModel({
        activityItemsCount: count,
        previousUsageAnalytics: props.details.usageAnalytics,
      }),
  );
  const [first] = useState(() => getFirst(usage));
  const [open, setOpen] = useState(first);
  const openNow = useRef(first);
  const tracker = useRef<AnalyticsTracker | null>(null);
  const addedTime = useRef(0);

  /** Adds the time since the last call to the open item. */
  const addTime = () => {
    const time = tracker.current?.getCurrentTotalActiveTime() ?? 0;
    if (!isCounted || isCounted(openNow.current)) {
      usage.updateCurrentUsageAnalytics(openNow.current + 1, time - addedTime.current);
    }
    addedTime.current = time;
    onTime();
  };
  useVisit(props, {
    updateCurrentUsageAnalytics: () => {
      addTime();
      return { metaData: usage.getCurrentUsageAnalytics(), markComplete: completesNow() };
    },
    onStart: (started) => {
      tracker.current = started;
      started.setControlTimeout();
      onStart();
    },
  });

  // Count the time while the item is open, not only when the learner turns to another: the last one is never
  // left that way.
  const checkOpenItem = useEffectEvent(() => {
    addTime();
    // A deck's last card may be its score, which has no time at all.
    return usage.currentUsageAnalytics[openNow.current] !== 0;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: restarts for each item
  useEffect(() => {
    const timer = setInterval(() => checkOpenItem() && clearInterval(timer), CHECK_INTERVAL);
    return () => clearInterval(timer);
  }, [open]);

  const turnTo = (next: number) => {
    addTime();
    openNow.current = next;
    setOpen(next);
  };
  return { usage, first, open, turnTo, addTime };
}
