import { useEffect, useRef, useState } from 'react';

export interface CountDownOptions {
  /** Milliseconds; read when the countdown is created. */
  countDownDuration: number;
  /** Percentage of the duration below which the time counts as short. */
  colorThreshold?: number;
  canPauseCountDown?: boolean;
  onCountDownComplete?: () => void;
}

const TICK = 1000;

/** Counts down in whole seconds by the clock, so that time spent in the background counts as well. */
export function useCountDownTimer({
  countDownDuration,
  colorThreshold = 20,
  canPauseCountDown = false,
  onCountDownComplete,
}: CountDownOptions) {
  const [remainingDuration, setRemaining] = useState(countDownDuration);
  const isOver = remainingDuration <= 0;

  const complete = useRef(onCountDownComplete);
  useEffect(() => {
    complete.current = onCountDownComplete;
  });

  useEffect(() => {
    if (isOver) complete.current?.();
  }, [isOver]);

  useEffect(() => {
    if (canPauseCountDown || isOver) return;
    let noted = Date.now();
    const timer = setInterval(() => {
      const now = Date.now();
      const elapsed = Math.round((now - noted) / TICK) * TICK;
      noted = now;
      setRemaining((remaining) => Math.max(remaining - elapsed, 0));
    }, TICK);
    return () => clearInterval(timer);
  }, [canPauseCountDown, isOver]);

  return { remainingDuration, colorThresholdToDuration: (countDownDuration * colorThreshold) / 100 };
}
