import { useEffect, useState } from 'react';
import { VIDEO_ALL_CONTROLS } from './constants';

/**
 * Hides the controls after some seconds while the video plays, and shows them when it has stopped or failed.
 */
export function useControls(isPlaying: boolean, hasStopped: boolean, hasFailed: boolean) {
  const [isShown, setIsShown] = useState<boolean>(VIDEO_ALL_CONTROLS.SHOW);
  const [isHeld, setIsHeld] = useState(false);
  const [actions, setActions] = useState(0);

  useEffect(() => {
    if (hasStopped || hasFailed) setIsShown(true);
  }, [hasStopped, hasFailed]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each action restarts the time
  useEffect(() => {
    if (!isShown || !isPlaying || isHeld) return;
    const timer = setTimeout(() => setIsShown(false), VIDEO_ALL_CONTROLS.OVERLAY_AUTO_HIDE_DURATION);
    return () => clearTimeout(timer);
  }, [isShown, isPlaying, isHeld, actions]);

  return {
    isShown,
    show: () => {
      setIsShown(true);
      setActions((count) => count + 1);
    },
    hide: () => setIsShown(false),
    /** Keeps the controls visible, for example while the seek bar is dragged. */
    hold: setIsHeld,
  };
}

export type Controls = ReturnType<typeof useControls>;
