import { type Moment, passedSince, thisMoment } from '../dates/measuredTime';
import { session } from '../session/session';
import type { AppUser } from '../session/types';

interface OwnWrite {
  /** Where it was written: "profile". */
  place: string;
  at: Moment;
  repeat: (held: any) => any;
}

/** Leaves room for the lag and a slow reply. Whatever somebody else has changed back shows again after it. */
const REPEATED_FOR = 20_000;
const writes = new WeakMap<AppUser, OwnWrite[]>();

const recentWrites = () =>
  (writes.get(session.getAppUser()) ?? []).filter(({ at }) => passedSince(at) < REPEATED_FOR);

/**
 * Servers may read from a copy that lags some seconds behind what they have taken. `repeat` gets what they say for
 * a moment, and replaces once more what this write has replaced; anything else is somebody's newer change.
 */
export function noteOwnWrite<Held>(place: string, repeat: (held: Held) => Held) {
  writes.set(session.getAppUser(), [...recentWrites(), { place, at: thisMoment(), repeat }]);
}

/** `held`, where each field that still is as `before` becomes the saved one. */
export function replaceOld<Held extends object>(held: Held, before: Held, saved: Partial<Held>): Held {
  const isOld = ([key]: [string, unknown]) => held[key as keyof Held] === before[key as keyof Held];
  return Object.assign(held, Object.fromEntries(Object.entries(saved).filter(isOld)));
}

/** What a server says, with the own writes that it may not show yet. */
export const withOwnWrites = <Held>(place: string, held: Held): Held =>
  recentWrites()
    .filter((write) => write.place === place)
    .reduce((now, { repeat }) => repeat(now), held);

/** For what has begun anew: nothing of before counts. */
export const forgetOwnWrites = (place: string) =>
  writes.set(
    session.getAppUser(),
    recentWrites().filter((write) => write.place !== place),
  );
