import { type Moment, passedSince, thisMoment } from '../dates/measuredTime';
import { session } from '../session/session';
import type { AppUser } from '../session/types';

interface OwnWrite {
  /** What was written to, such as "profile". */
  place: string;
  /** Missing while there is no connection: what was saved offline reaches the server only after that. */
  at?: Moment;
  repeat: (held: any) => any;
}

/** Milliseconds: longer than servers lag and a slow reply takes. Then the server's data counts again. */
const REPEATED_FOR = 20_000;
const writes = new WeakMap<AppUser, OwnWrite[]>();

const momentOnline = () => (session.getOnlineStatus() ? thisMoment() : undefined);

function recentWrites() {
  const noted = writes.get(session.getAppUser()) ?? [];
  const recent = noted.filter(({ at }) => !at || passedSince(at) < REPEATED_FOR);
  const now = momentOnline();
  for (const write of recent) write.at = now && (write.at ?? now);
  return recent;
}
// The time begins when the connection is back: the next read may be hours later, and the server's data newer.
session.subscribeToConnection(recentWrites);

/**
 * Remembers what the user has just saved, because servers may read from a copy that is some seconds old.
 * `repeat` gets the server's data and replaces the old values by the saved ones. Values that are neither old
 * nor saved are somebody's newer changes, and stay.
 */
export function noteOwnWrite<Held>(place: string, repeat: (held: Held) => Held) {
  writes.set(session.getAppUser(), [...recentWrites(), { place, at: momentOnline(), repeat }]);
}

/**
 * Sets each field of `held` to the saved value if it still has the one from `before`. Servers send an empty
 * field as null or "", or leave it out.
 */
export function replaceOld<Held extends object>(held: Held, before: Held, saved: Partial<Held>): Held {
  const isOld = ([key]: [string, unknown]) =>
    (held[key as keyof Held] ?? '') === (before[key as keyof Held] ?? '');
  return Object.assign(held, Object.fromEntries(Object.entries(saved).filter(isOld)));
}

/** The server's data with what the user has just saved, which the server may not show yet. */
export const withOwnWrites = <Held>(place: string, held: Held): Held =>
  recentWrites()
    .filter((write) => write.place === place)
    .reduce((now, { repeat }) => repeat(now), held);

/**
 * Forgets what was saved at this place, or everywhere if none is given, for something that has started again
 * from the beginning.
 */
export const forgetOwnWrites = (place?: string) =>
  writes.set(
    session.getAppUser(),
    recentWrites().filter((write) => place !== undefined && write.place !== place),
  );
