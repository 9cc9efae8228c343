/** Whole milliseconds of a clock that nobody can turn: with it the app measures how long something takes. */
export const steadyTime = (): number => Math.floor(performance.now());

export interface Moment {
  date: number;
  steady: number;
}

export const thisMoment = (): Moment => ({ date: Date.now(), steady: steadyTime() });

/**
 * Milliseconds since then, for limits that run on while the app is away. The steady clock may stand still there, and
 * the device's can be set back: of the two the longer time counts.
 */
export const passedSince = ({ date, steady }: Moment): number =>
  Math.max(Date.now() - date, steadyTime() - steady);
