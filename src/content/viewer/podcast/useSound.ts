import { useEffect, useRef, useState } from 'react';
import { logFailure } from '../../../models/logFailure';
import { loadSound, type NowPlaying, type Sound } from '../../../platform/audio';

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
  const handleEnd = useRef(onEnd);
  useEffect(() => {
    handleEnd.current = onEnd;
  });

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
        setStatus({ ...silent, duration: next.duration });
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

  useEffect(
    () =>
      // The lock screen, headphones and phone calls can also start and stop the sound.
      sound?.subscribe(({ isPlaying, position, duration, hasEnded, hasFailed }) => {
        setStatus({ isPlaying, duration, currentTime: Math.min(position, duration || position) });
        if (hasEnded) handleEnd.current?.();
        if (hasFailed) setFailed(true);
      }),
    [sound],
  );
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
