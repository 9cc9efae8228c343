/** Whole milliseconds of a clock that nobody can change: the app measures durations with it. */
export const monotonicTime = (): number => Math.floor(performance.now());

export interface Moment {
  date: number;
  steady: number;
}

export const thisMoment = (): Moment => ({ date: Date.now(), steady: monotonicTime() });

/**
 * Milliseconds since a moment, for limits that also apply while the app is in the background. There, the
 * steady clock may stop, and the device's clock can be set back: the longer of the two times counts.
 */
export const passedSince = ({ date, steady }: Moment): number =>
  Math.max(Date.now() - date, monotonicTime() - steady);
