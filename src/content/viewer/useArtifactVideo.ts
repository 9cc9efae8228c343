import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { ArtifactModule } from '../../models/module/ArtifactModule';
import type { YoutubePlayerHandle } from '../../platform/youtubePlayer';
import { useLater } from '../../ui/useLater';
import type { ArtifactAnalyticsTrackerV2 } from './ArtifactAnalyticsTrackerV2';

const CHECK_INTERVAL = 3000;
const SEEK_DELAY = 500;
/** How long after a jump the player may still report its old position, in milliseconds. */
const SEEK_TIME = 2000;

interface ArtifactVideoOptions {
  artifact: ArtifactModule;
  /** Undefined until the item has loaded. */
  tracker: ArtifactAnalyticsTrackerV2 | undefined;
  player: React.RefObject<YoutubePlayerHandle | null>;
  /** A dialog or another screen covers the video. */
  isCovered: boolean;
}

/** Resumes a video where the learner stopped, measures the time, and knows when enough was watched. */
export function useArtifactVideo({ artifact, tracker, player, isCovered }: ArtifactVideoOptions) {
  /** Whether the app lets the player play. The learner may have paused it anyway. */
  const [isWanted, setWanted] = useState(true);
  const [isPlaying, setPlaying] = useState(false);
  const [isWatched, setWatched] = useState(false);
  const later = useLater();
  /** The position of a jump in progress, otherwise null. */
  const target = useRef<number | null>(null);
  const goTo = (seconds: number, delay = 0) => {
    target.current = seconds;
    later(() => {
      player.current?.seekTo(seconds);
      later(() => {
        target.current = null;
      }, SEEK_TIME);
    }, delay);
  };
  const getPosition = () =>
    target.current === null ? player.current?.getCurrentTime() : Promise.resolve(target.current);

  const { lastPlayedDuration } = artifact;
  /** The position at which playback started; null until the player is ready. */
  const startedFrom = useRef<number | null>(null);
  // The calling screen may have known an older position. Correct it before the first report saves it.
  const correctPlace = useEffectEvent(() => {
    const from = startedFrom.current;
    if (from !== null && Math.abs(lastPlayedDuration - from) > 1) goTo(lastPlayedDuration);
  });
  useEffect(() => {
    if (tracker) correctPlace();
  }, [tracker]);

  const playsOn = useRef(false);
  /** The learner has paused the video, or it has ended: it doesn't continue by itself. */
  const isStopped = useRef(false);
  /** The app has paused the player, which may answer only once the video is uncovered again. */
  const isPauseOwn = useRef(false);
  useEffect(() => {
    if (!isCovered) return;
    playsOn.current = false;
    return () => setWanted(playsOn.current);
  }, [isCovered]);
  // Also pauses a video that finishes loading or jumping only after it has been covered.
  useEffect(() => {
    if (!isCovered || !isWanted) return;
    playsOn.current = !isStopped.current;
    isPauseOwn.current = true;
    setWanted(false);
  }, [isCovered, isWanted]);

  useEffect(() => {
    if (!isPlaying) return;
    tracker?.resumeTracking();
    return () => tracker?.pauseTracking();
  }, [isPlaying, tracker]);

  const check = useEffectEvent(async () => {
    if (!tracker) return;
    if (tracker.isArtifactCompleted) setWatched(true);
    void tracker.updatePosition();
    const duration = (await player.current?.getDuration()) ?? 0;
    const watched = artifact.timeSpent + tracker.timeSpentInSeconds;
    const share = ApplicationSettingsHelper.getYoutubePlayerThreshold / 100;
    if (duration > 0 && watched >= share * duration) setWatched(true);
  });
  useEffect(() => {
    if (!tracker) return;
    void check();
    if (!isPlaying) return;
    const timer = setInterval(() => check(), CHECK_INTERVAL);
    return () => clearInterval(timer);
  }, [isPlaying, tracker]);

  const onChangeState = (state: string) => {
    if (state === 'unstarted') {
      startedFrom.current = lastPlayedDuration;
      if (lastPlayedDuration > 1) goTo(lastPlayedDuration, SEEK_DELAY);
    }
    if (state === 'playing') {
      setPlaying(true);
      setWanted(true);
      isStopped.current = false;
      isPauseOwn.current = false;
    }
    if (state === 'paused' || state === 'ended') {
      setPlaying(false);
      // Leave `isWanted` as it is: a slow player may be answering an older call to pause, and has been told
      // to play since.
      if (!isPauseOwn.current && !isCovered) isStopped.current = true;
      isPauseOwn.current = false;
    }
  };
  return {
    isWanted,
    isWatched,
    onChangeState,
    // Nobody can watch the video any more, so the learner may complete the item without it.
    onUnavailable: () => setWatched(true),
    getPosition,
  };
}
