import { useRef, useState } from 'react';
import type { ActivityAddress, OpenActivity } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import type { AnalyticsTracker } from '../analytics/AnalyticsTracker';
import { useVisit, type VisitOptions } from '../useVisit';
import { keyOfUsage, type SavedVisit } from './requests';

type Continued = ActivityPlayerProps & OpenActivity<{ analyticsId: number; cumulativeTimeSpent: number }>;

interface ContinuedVisitOptions extends VisitOptions {
  /** The usage with which this visit begins. */
  earlier: unknown;
  /** Remembers what was saved: until servers show it, a new visit would save the old usage as the newest. */
  remember: (address: ActivityAddress, visit: SavedVisit) => void;
}

const MINUTE = 60_000;

/** `useVisit` for activities that continue where the last visit ended. */
export function useContinuedVisit(
  props: Continued,
  { earlier, remember, ...options }: ContinuedVisitOptions,
) {
  const { details, variantActivityId: activityId, moduleId, isHostedModule } = props;
  /** All that this visit has sent, even if it was refused: it may have arrived. */
  const [sent] = useState(() => [keyOfUsage(earlier)]);
  const tracker = useRef<AnalyticsTracker>(null);
  useVisit(props, {
    ...options,
    updateCurrentUsageAnalytics: async () => {
      const usage = await options.updateCurrentUsageAnalytics();
      const replaced = [...sent];
      sent.push(keyOfUsage(usage.metaData));
      return { ...usage, replaced };
    },
    onSaved: (usage) => {
      const { metaData, markComplete = false, replaced } = usage;
      const time =
        tracker.current?.getCurrentTotalActiveTime() || tracker.current?.getBrowserTimeSpent() || 0;
      remember(
        { activityId, moduleId, isHostedModule },
        {
          usage: metaData,
          replaced: replaced as string[],
          isCompleted: markComplete,
          minutes: details.cumulativeTimeSpent + time / MINUTE,
        },
      );
      options.onSaved?.(usage);
    },
    onStart: (started) => {
      tracker.current = started;
      options.onStart?.(started);
    },
  });
}
