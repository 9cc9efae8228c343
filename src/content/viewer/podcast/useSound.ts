import { useEffect, useRef, useState } from 'react';
import { logFailure } from '../../../models/logFailure';
import { loadSound, type NowPlaying, type Sound } from '../../../platform/audio';
import { useLatest } from '../../../ui/useLatest';

interface SoundOptions {
  playbackRate?: number;
  volume?: number;
  /** `play` always starts from the beginning. */
  interrupt?: boolean;
  /** How often the position is updated, in milliseconds. */
  timeRate?: number;
  /** Called when the sound has played to its end. */
  onEnd?: () => void;
}

const silent = { isPlaying: false, duration: 0, currentTime: 0 };

/** Loads a sound, and releases it when the component unmounts. Times are in seconds. */
export function useSound(url: string, options: SoundOptions = {}) {
  const { playbackRate = 1, volume = 1, interrupt = false, timeRate = 1000, onEnd } = options;
  const [sound, setSound] = useState<Sound | null>(null);
  const [status, setStatus] = useState(silent);
  const [hasFailed, setFailed] = useState(false);
  const [attempt, setAttempt] = useState(0);
  /** How far the sound has played, for another try after the connection was lost. */
  const reached = useRef({ url, position: 0 });
  const handleEnd = useLatest(onEnd);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new `attempt` loads again
  useEffect(() => {
    let loaded: Sound | undefined;
    let isGone = false;
    setStatus(silent);
    setFailed(false);
    loadSound(url, { playsInBackground: true, updateInterval: timeRate }).then(
      (next) => {
        if (isGone) {
          next.release();
          return;
        }
        loaded = next;
        const isKnown = reached.current.url === url && !next.isUnseekable;
        const currentTime = isKnown ? reached.current.position : 0;
        if (currentTime > 0) next.seek(currentTime).catch((failure) => logFailure('Podcast player', failure));
        setStatus({ ...silent, duration: next.duration, currentTime });
        setSound(next);
      },
      (failure) => {
        if (isGone) return;
        logFailure('Podcast player', failure);
        setFailed(true);
      },
    );
    return () => {
      isGone = true;
      setSound(null);
      loaded?.showOnLockScreen(null);
      loaded?.release();
    };
  }, [url, timeRate, attempt]);

  useEffect(() => {
    let isLost = false;
    // The lock screen, headphones and phone calls can also start and stop the sound.
    return sound?.subscribe(({ isPlaying, position, duration, hasEnded, hasFailed }) => {
      // After a failure, phones may report the start or the end of the sound.
      isLost ||= hasFailed;
      if (isLost) {
        setFailed(true);
        setStatus(silent);
        return;
      }
      const currentTime = Math.min(position, duration || position);
      reached.current = { url, position: currentTime };
      // On phones, a report may be older than the last pause: the sound has begun only if it still plays.
      const isRunning = sound.isPlaying;
      setStatus((held) => ({ isPlaying: isPlaying && (held.isPlaying || isRunning), duration, currentTime }));
      if (hasEnded) handleEnd.current?.();
    });
  }, [sound, url]);
  useEffect(() => sound?.setRate(playbackRate), [sound, playbackRate]);
  useEffect(() => sound?.setVolume(volume), [sound, volume]);

  const change = (part: Partial<typeof silent>) => setStatus((held) => ({ ...held, ...part }));
  const play = () => {
    if (!sound) return;
    if (interrupt) sound.stop();
    sound.play();
    change({ isPlaying: true });
  };
  const pause = () => {
    sound?.pause();
    change({ isPlaying: false });
  };
  const stop = () => {
    sound?.stop();
    change({ isPlaying: false, currentTime: 0 });
  };
  const seek = (seconds: number) => {
    if (!sound || (sound.isUnseekable && seconds > 0)) return;
    sound.seek(seconds).catch((failure) => logFailure('Podcast player', failure));
    change({ currentTime: seconds });
  };
  return {
    play,
    pause,
    stop,
    seek,
    ...status,
    loading: !sound && !hasFailed,
    hasFailed,
    retry: () => setAttempt((count) => count + 1),
    showOnLockScreen: (info: NowPlaying) => sound?.showOnLockScreen(info),
  };
}
