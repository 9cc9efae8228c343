import { useEffect, useRef, useState } from 'react';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import type { YoutubePlayerHandle } from '../../../platform/youtubePlayer';
import { useLater } from '../../../ui/useLater';
import type { OpenActivity } from '../../ActivityLoader';
import { ActivityPlayerHelpers } from '../../ActivityPlayerHelpers';
import type { ActivityPlayerProps } from '../../ActivityPlayerProps';
import { ActiveTime } from '../../analytics/ActiveTime';
import { useCompletion } from '../../useCompletion';
import { openNextRecord, readWatching, rememberWatching, type YoutubeDetails } from '../requests';
import { useContinuedVisit } from '../useContinuedVisit';

export type YoutubeProps = ActivityPlayerProps & OpenActivity<YoutubeDetails>;

const COMPLETION_TIME = 2000;
const CHECK_INTERVAL = 3000;
const SEEK_DELAY = 500;

/**
 * Tracks how much of a video was watched, and the position. Each pause closes the visit's record on the
 * server, and the next play opens a new one.
 */
export function useWatching(props: YoutubeProps, { onStart }: { onStart: () => void }) {
  const { details, leaving } = props;
  const player = useRef<YoutubePlayerHandle>(null);
  const [earlier] = useState(() => readWatching(details.analyticsMetaData));
  const [watched] = useState(() => new ActiveTime());
  const [isPlaying, setIsPlaying] = useState(false);
  const [isWatched, setIsWatched] = useState(false);
  /** Nobody can watch the video any more, so the learner may complete the activity without it. */
  const [isUnavailable, setIsUnavailable] = useState(false);
  const position = useRef(earlier.lastPlayedDuration);
  /** The save that the last pause has started. Resolves with true if it closed the record. */
  const closing = useRef<Promise<boolean> | null>(null);
  /** The `closing` after which the next record opens. */
  const followed = useRef<Promise<boolean> | null>(null);
  /** Resolves once the next record is open, which the next pause has to wait for. */
  const opening = useRef<Promise<void>>(Promise.resolve());
  /**
   * True while a message covers the video. The pause is not the learner's then, and must not close the
   * record.
   */
  const isInterrupted = useRef(false);
  const later = useLater();

  const completion = useCompletion({
    player: props,
    open: props,
    isComplete: details.isCompleted,
    cumulativeTimeSpent: details.cumulativeTimeSpent,
    completionTime: COMPLETION_TIME,
  });
  const watchedSeconds = () => earlier.totalWatchTime + watched.read() / 1000;

  useContinuedVisit(props, {
    earlier,
    remember: rememberWatching,
    ignoreResumeOnForeground: true,
    updateCurrentUsageAnalytics: async () => {
      const totalWatchTime = watchedSeconds();
      // Once the player has closed, it can't report its position: keep the last known one.
      position.current = (await player.current?.getCurrentTime()) || position.current;
      const metaData = { lastPlayedDuration: position.current, totalWatchTime };
      return { metaData, markComplete: completion.completesNow() };
    },
    onStart: (tracker) => {
      tracker.setControlTimeout();
      onStart();
    },
  });

  // Check every few seconds while the video plays, and once when it stops.
  useEffect(() => {
    if (details.isCompleted) return;
    const check = async () => {
      const duration = (await player.current?.getDuration()) ?? Number.POSITIVE_INFINITY;
      const needed = (duration * ApplicationSettingsHelper.getYoutubePlayerThreshold) / 100;
      const seconds = earlier.totalWatchTime + watched.read() / 1000;
      setIsWatched(isPlaying ? seconds >= needed : seconds + 1 > needed);
    };
    void check();
    if (!isPlaying) return;
    const interval = setInterval(check, CHECK_INTERVAL);
    return () => clearInterval(interval);
  }, [isPlaying, details, earlier, watched]);

  const openRecord = async () => {
    const tracker = leaving.tracker.current;
    const isClosed = await closing.current;
    closing.current = null;
    if (!tracker) return;
    try {
      if (isClosed) {
        const { moduleId, isHostedModule, variantActivityId: activityId } = props;
        tracker.analyticsId = await openNextRecord({ activityId, moduleId, isHostedModule });
      }
      // The pause has stopped the tracker's regular saves, so start them again.
      if (leaving.tracker.current === tracker) tracker.setControlTimeout();
    } catch (failure) {
      ActivityPlayerHelpers.showSnackBarOnNetworkErrorForActivities(failure);
      leaving.leave(props.onBack);
    }
  };

  const play = () => {
    leaving.tracker.current?.resumeActualTime();
    watched.resume();
    setIsPlaying(true);
    // A video that buffers plays again while the pause is still being saved. That needs no second record.
    if (!closing.current || closing.current === followed.current) return;
    followed.current = closing.current;
    opening.current = openRecord();
  };
  const stop = () => {
    leaving.tracker.current?.pauseActualTime();
    watched.pause();
    setIsPlaying(false);
  };
  const pause = () => {
    stop();
    const tracker = leaving.tracker.current;
    if (!tracker || closing.current || isInterrupted.current) return;
    closing.current = opening.current
      .then(() => tracker.stopTracking())
      .then(
        () => true,
        () => false,
      );
  };
  const resumeAtLastPosition = () => {
    if (earlier.lastPlayedDuration <= 1) return;
    later(() => player.current?.seekTo(earlier.lastPlayedDuration), SEEK_DELAY);
  };
  const handlers: Record<string, () => void> = {
    unstarted: resumeAtLastPosition,
    playing: play,
    paused: pause,
    buffering: stop,
    ended: stop,
  };

  return {
    ...completion,
    player,
    isWatched: isWatched || isUnavailable,
    isInterrupted,
    onChangeState: (state: string) => handlers[state]?.(),
    onUnavailable: () => setIsUnavailable(true),
  };
}
