import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import type { ArtifactModule } from '../../models/module/ArtifactModule';
import type { YoutubePlayerHandle } from '../../platform/youtubePlayer';
import type { ArtifactAnalyticsTrackerV2 } from './ArtifactAnalyticsTrackerV2';
import { takeTurn } from './playTurns';

const CHECK_INTERVAL = 3000;
const SEEK_DELAY = 500;

interface FilmOptions {
  artifact: ArtifactModule;
  /** Absent until the item has loaded. */
  tracker: ArtifactAnalyticsTrackerV2 | undefined;
  player: React.RefObject<YoutubePlayerHandle | null>;
  /** Something lies over the film. */
  isCovered: boolean;
}

/** Plays a film on from where the learner stopped, counts while it plays, and knows when enough was watched. */
export function useFilm({ artifact, tracker, player, isCovered }: FilmOptions) {
  /** What the player is told; it follows what people do in the player itself. */
  const [isWanted, setWanted] = useState(true);
  const [isPlaying, setPlaying] = useState(false);
  const [isWatched, setWatched] = useState(false);
  const seekTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(seekTimer.current), []);

  const playsOn = useRef(false);
  const cover = useEffectEvent(() => {
    playsOn.current = isWanted;
    setWanted(false);
  });
  useEffect(() => {
    if (!isCovered) return;
    cover();
    return () => setWanted(playsOn.current);
  }, [isCovered]);

  useEffect(() => {
    if (!isPlaying) return;
    tracker?.resumeTracking();
    const endTurn = takeTurn(() => setWanted(false));
    return () => {
      endTurn();
      tracker?.pauseTracking();
    };
  }, [isPlaying, tracker]);

  const check = useEffectEvent(async () => {
    if (!tracker) return;
    if (tracker.isArtifactCompleted) setWatched(true);
    void tracker.notePosition();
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
    if (state === 'unstarted' && artifact.lastPlayedDuration > 1) {
      clearTimeout(seekTimer.current);
      seekTimer.current = setTimeout(() => player.current?.seekTo(artifact.lastPlayedDuration), SEEK_DELAY);
    }
    if (state === 'playing') {
      setPlaying(true);
      setWanted(true);
    }
    if (state === 'paused' || state === 'ended') {
      setPlaying(false);
      setWanted(false);
    }
  };
  return { isWanted, isWatched, onChangeState };
}
