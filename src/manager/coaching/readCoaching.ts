import { readList } from '../../core/lib/readValues';
import { rememberOwnWrite, replaceOld, withOwnWrites } from '../../core/requests/ownWrites';
import {
  CoachingAPIHelper,
  type CoachingReason,
  type CoachingRecord,
  type CoachingSession,
} from '../CoachingAPIHelper';

const placeOf = (coachingId: number) => `coaching ${coachingId}`;

/** A saved coaching, with changes made on this device moments ago, which the server may not show yet. */
export async function readCoaching(coachingId: number): Promise<CoachingRecord> {
  const coaching = await CoachingAPIHelper.getCoachingDetails(coachingId);
  if (!coaching.session) throw new Error('The reply is no coaching');
  return withOwnWrites(placeOf(coachingId), coaching);
}

/** Remembers saved texts until the server shows them. `before` is the coaching before the change. */
export const rememberSavedTexts = (before: CoachingRecord, texts: Partial<CoachingSession>) =>
  rememberOwnWrite<CoachingRecord>(placeOf(before.coachingId), (held) => ({
    ...held,
    session: replaceOld(held.session, before.session, texts),
  }));

/**
 * Remembers that a coaching was accepted, and perhaps completed: if it still seemed open, the learner's
 * progress would be reset again, or people who have completed everything would be locked in.
 */
export const rememberAcceptedCoaching = (coachingId: number, isCompleted = false) =>
  rememberOwnWrite<CoachingRecord>(placeOf(coachingId), (held) => ({
    ...held,
    session: { ...held.session, isCoachingAccepted: true, ...(isCompleted && { isCompleted }) },
  }));

/** The same for an entry of a list. */
export const withOwnChanges = (session: CoachingSession): CoachingSession =>
  withOwnWrites(placeOf(session.coachingId), { session } as CoachingRecord).session;

export const readReasons = async (): Promise<CoachingReason[]> =>
  readList(await CoachingAPIHelper.getCoachingReasons());
