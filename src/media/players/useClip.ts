import { useCallback, useEffect, useRef, useState } from 'react';
import { AppHelper } from '../../core/AppHelper';
import { logFailure } from '../../models/logFailure';
import { takeTurn } from '../../platform/playTurns';
import { openClip } from './openClip';

export const AudioStates = { STOPPED: 0, PLAYING: 1, ERROR: 2 } as const;
export type AudioState = (typeof AudioStates)[keyof typeof AudioStates];

/** Plays one sound from its beginning. It stops when the component that uses it is removed. */
export function useClip(url: string, isLocalFile = false) {
  const [audioState, setAudioState] = useState<AudioState>(AudioStates.STOPPED);
  const end = useRef<(() => void) | null>(null);

  const stop = useCallback(() => {
    end.current?.();
    end.current = null;
    setAudioState(AudioStates.STOPPED);
  }, []);

  const play = useCallback(async () => {
    end.current?.();
    const calledOff = new AbortController();
    const callOff = () => calledOff.abort();
    end.current = callOff;
    setAudioState(AudioStates.PLAYING);
    try {
      const clip = await openClip({ url, isLocalFile, signal: calledOff.signal });
      if (!clip) return;
      end.current = clip.close;
      clip.sound.subscribe(({ hasEnded, hasFailed }) => {
        if ((hasEnded || hasFailed) && end.current === clip.close) stop();
      });
      clip.sound.play();
    } catch (failure) {
      // `stop` or a newer `play` has replaced this attempt: its failure must not change the state any more.
      if (end.current !== callOff) return;
      end.current = null;
      if (AppHelper.getOnlineStatus() || isLocalFile) logFailure('Sound player', failure);
      setAudioState(AudioStates.ERROR);
    }
  }, [url, isLocalFile, stop]);

  useEffect(() => (audioState === AudioStates.PLAYING ? takeTurn(stop) : undefined), [audioState, stop]);
  useEffect(() => () => end.current?.(), []);
  return { audioState, play, stop };
}
