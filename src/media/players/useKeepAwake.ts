import { useEffect, useId } from 'react';
import { keepAwake } from '../../platform/keepAwake';

/** Keeps the device's screen on while `isPlaying` is true. */
export function useKeepAwake(isPlaying: boolean) {
  const tag = useId();
  useEffect(() => {
    if (!isPlaying) return;
    void keepAwake.on(tag);
    return () => void keepAwake.off(tag);
  }, [isPlaying, tag]);
}
