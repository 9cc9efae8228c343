import { CoachingAPIHelper, type CoachingSession } from '../../CoachingAPIHelper';
import { orNothing } from '../orNothing';
import { withOwnChanges } from '../readCoaching';

/** All coachings that somebody has received, from any coach. */
export async function fetchCoachings(coacheeId: number): Promise<CoachingSession[]> {
  const list = await orNothing(CoachingAPIHelper.getCoachingHistory(0, coacheeId, false), []);
  return list.map(withOwnChanges);
}
