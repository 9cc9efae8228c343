import { readList } from '../../core/lib/readValues';
import { noteOwnWrite, replaceOld, withOwnWrites } from '../../core/requests/ownWrites';
import {
  CoachingAPIHelper,
  type CoachingReason,
  type CoachingRecord,
  type CoachingSession,
} from '../CoachingAPIHelper';

const placeOf = (coachingId: number) => `coaching ${coachingId}`;

/** A saved coaching, with what was changed here a moment ago. Whatever lacks its session is none. */
export async function readCoaching(coachingId: number): Promise<CoachingRecord> {
  const coaching = await CoachingAPIHelper.getCoachingDetails(coachingId);
  if (!coaching.session) throw new Error('The reply is no coaching');
  return withOwnWrites(placeOf(coachingId), coaching);
}

/** `before` is what the server had until then. */
export const noteSavedTexts = (before: CoachingRecord, texts: Partial<CoachingSession>) =>
  noteOwnWrite<CoachingRecord>(placeOf(before.coachingId), (held) => ({
    ...held,
    session: replaceOld(held.session, before.session, texts),
  }));

/** To whoever reads it as open still, its modules would begin anew, and what was learned since then be lost. */
export const noteAccepted = (coachingId: number) =>
  noteOwnWrite<CoachingRecord>(placeOf(coachingId), (held) => ({
    ...held,
    session: { ...held.session, isCoachingAccepted: true },
  }));

export const readReasons = async (): Promise<CoachingReason[]> =>
  readList(await CoachingAPIHelper.getCoachingReasons());
