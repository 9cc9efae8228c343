import { useEffect, useEffectEvent } from 'react';
import type { OpenActivity } from './ActivityLoader';
import type { ActivityPlayerProps } from './ActivityPlayerProps';
import { AnalyticsTracker, type AnalyticsTrackerOptions } from './analytics/AnalyticsTracker';

type Visited = ActivityPlayerProps & OpenActivity<{ analyticsId: number }>;

export type VisitOptions = Pick<AnalyticsTrackerOptions, 'updateCurrentUsageAnalytics'> &
  Partial<AnalyticsTrackerOptions> & { onStart?: (tracker: AnalyticsTracker) => void };

/** Tracks the time in an activity from opening to closing. */
export function useVisit(props: Visited, { onStart, ...options }: VisitOptions) {
  const { leaving } = props;
  const start = useEffectEvent(() => {
    const tracker = new AnalyticsTracker({
      analyticsId: props.details.analyticsId,
      activityId: props.variantActivityId,
      activityType: props.activityType,
      isHostedModule: props.isHostedModule,
      moduleId: props.moduleId,
      isActualTimeSpent: true,
      ...options,
    });
    leaving.hold(tracker);
    props.setAnalyticsTracker(tracker);
    onStart?.(tracker);
  });
  const end = useEffectEvent(() => leaving.drop());
  useEffect(() => {
    start();
    return () => end();
  }, []);
}
