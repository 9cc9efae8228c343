import { type Moment, passedSince, thisMoment } from '../dates/measuredTime';
import { session } from '../session/session';
import type { AppUser } from '../session/types';

interface OwnWrite {
  /** What was written to, such as "profile". */
  place: string;
  /** Missing for what waits on the device until there is a connection. */
  at?: Moment;
  /** Its request hasn't ended yet. */
  isUnderWay?: boolean;
  repeat: (held: any) => any;
}

/**
 * Milliseconds. Servers may read from copies that lag some seconds behind their writes. How far is a guess: this
 * whole file is a precaution.
 */
export const LAG = 6000;
/** Milliseconds: longer than servers lag and a slow reply takes. Then the server's data counts again. */
const REPEATED_FOR = 20_000;
const writes = new WeakMap<AppUser, OwnWrite[]>();

function recentWrites() {
  const noted = writes.get(session.getAppUser()) ?? [];
  // What was saved offline reaches the server only now, so its time begins.
  if (session.getOnlineStatus()) for (const write of noted) write.at ??= thisMoment();
  return noted.filter(({ at, isUnderWay }) => isUnderWay || !at || passedSince(at) < REPEATED_FOR);
}

/**
 * Remembers what the user has just saved, because servers may read from a copy that is some seconds old.
 * `repeat` gets the server's data and replaces the old values by the saved ones. Values that are neither old
 * nor saved are somebody's newer changes, and stay. If the request may still be under way, `end` resolves once it has
 * ended.
 */
export function rememberOwnWrite<Held>(place: string, repeat: (held: Held) => Held, end?: Promise<unknown>) {
  const user = session.getAppUser();
  // For people who can't work offline, nothing waits: the server has replied, whatever the device reports.
  const isWaiting = () => !session.getOnlineStatus() && user.allowOffline();
  const now = () => (isWaiting() ? undefined : thisMoment());
  const write: OwnWrite = { place, at: now(), isUnderWay: Boolean(end), repeat };
  writes.set(user, [...recentWrites(), write]);
  void end?.then(() => Object.assign(write, { at: now(), isUnderWay: false }));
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
