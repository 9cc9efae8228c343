import { readList } from '../../core/lib/readValues';
import { CoachingAPIHelper, type CoachingReason, type CoachingRecord } from '../CoachingAPIHelper';

/** A saved coaching. Whatever lacks its session is none. */
export async function readCoaching(coachingId: number): Promise<CoachingRecord> {
  const coaching = await CoachingAPIHelper.getCoachingDetails(coachingId);
  if (!coaching.session) throw new Error('The reply is no coaching');
  return coaching;
}

export const readReasons = async (): Promise<CoachingReason[]> =>
  readList(await CoachingAPIHelper.getCoachingReasons());
