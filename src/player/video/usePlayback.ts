import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { appState } from '../../platform/appState';
import { useInView } from '../../ui/useInView';
import { useLatest } from '../../ui/useLatest';
import type { OpenActivity } from '../ActivityLoader';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import type { AnalyticsTracker } from '../analytics/AnalyticsTracker';
import type { ActivityInfoHandle } from '../frame/ActivityInfoModal';
import { useCompletion } from '../useCompletion';
import { useVisit } from '../useVisit';
import { keepVisit } from './requests';
import type { VideoActivity } from './VideoActivity';
import { VideoPlayback } from './VideoPlayback';

export type OpenVideoProps = ActivityPlayerProps & OpenActivity<VideoActivity>;

interface PlaybackActions {
  openInfoModal: () => void;
  onEnded: () => void;
}

/** Plays an open video, tracks what was watched, and completes the activity. */
export function usePlayback(props: OpenVideoProps, actions: PlaybackActions) {
  const { details, leaving, infoIconModalRef, isNewActivity } = props;
  const latest = useLatest(actions);
  const [playback] = useState(
    () =>
      new VideoPlayback({
        activityDetails: details,
        volume: props.activityVolume,
        isHeld: isNewActivity && !details.cumulativeTimeSpent,
        getTracker: () => leaving.tracker.current,
        openInfoModal: () => latest.current.openInfoModal(),
        onEnded: () => latest.current.onEnded(),
      }),
  );
  /** The message on how to complete the activity. The video stops while it is open. */
  const note: ActivityInfoHandle = {
    open(onDone) {
      playback.holdForModal(true);
      infoIconModalRef.current?.open(() => {
        playback.holdForModal(false);
        onDone?.();
      });
    },
    close: () => infoIconModalRef.current?.close(),
  };

  const completion = useCompletion({
    player: props,
    open: props,
    isComplete: details.isComplete,
    cumulativeTimeSpent: details.cumulativeTimeSpent,
    isDone: playback.isWatched,
  });
  const tracker = useRef<AnalyticsTracker>(null);
  useVisit(props, {
    updateCurrentUsageAnalytics: () => ({
      metaData: playback.updateCurrentUsageAnalytics(),
      markComplete: completion.completesNow(),
    }),
    onStart: (started) => {
      tracker.current = started;
      started.setControlTimeout();
      props.fetchStatusAndShowInfoIcon(isNewActivity, details.cumulativeTimeSpent, { current: note });
    },
  });
  const isOut = !useInView() || leaving.isLeaving;
  useEffect(() => playback.holdWhileOut(isOut), [isOut, playback]);
  // Subscribe after `useVisit`: when the learner returns, the tracker has to handle that first.
  useEffect(() => appState.subscribe(playback.onHandleAppStateChange), [playback]);

  const keep = useEffectEvent(() => {
    const { variantActivityId: activityId, moduleId, isHostedModule } = props;
    void keepVisit(
      { activityId, moduleId, isHostedModule },
      {
        usage: playback.usageAnalyticsModel.getCurrentUsageAnalytics(),
        time: (tracker.current?.getCurrentTotalActiveTime() ?? 0) / 1000,
        answeredQuestionIds: playback.get().submittedCorrectAnswerQuestionIds,
        isComplete: completion.completesNow(),
      },
    );
  });
  useEffect(() => () => keep(), []);
  return { ...completion, playback, note };
}
