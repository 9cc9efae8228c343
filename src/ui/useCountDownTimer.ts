import { useEffect, useState } from 'react';
import { passedSince, thisMoment } from '../core/dates/measuredTime';
import { useLatest } from './useLatest';

export interface CountDownOptions {
  /** Milliseconds; read when the countdown is created. */
  countDownDuration: number;
  /** Percentage of the duration below which the time counts as short. */
  colorThreshold?: number;
  canPauseCountDown?: boolean;
  onCountDownComplete?: () => void;
}

const TICK = 1000;

/** Counts down in whole seconds; time spent in the background counts as well. */
export function useCountDownTimer({
  countDownDuration,
  colorThreshold = 20,
  canPauseCountDown = false,
  onCountDownComplete,
}: CountDownOptions) {
  const [remainingDuration, setRemaining] = useState(countDownDuration);
  const isOver = remainingDuration <= 0;

  const complete = useLatest(onCountDownComplete);

  useEffect(() => {
    if (isOver) complete.current?.();
  }, [isOver]);

  useEffect(() => {
    if (canPauseCountDown || isOver) return;
    let noted = thisMoment();
    const timer = setInterval(() => {
      const elapsed = Math.round(passedSince(noted) / TICK) * TICK;
      noted = thisMoment();
      setRemaining((remaining) => Math.max(remaining - elapsed, 0));
    }, TICK);
    return () => clearInterval(timer);
  }, [canPauseCountDown, isOver]);

  return { remainingDuration, colorThresholdToDuration: (countDownDuration * colorThreshold) / 100 };
}
