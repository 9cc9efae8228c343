import { CoachingAPIHelper, type CoachingSession } from '../../CoachingAPIHelper';
import { orNothing } from '../orNothing';

/** All coachings that somebody has received, from any coach. */
export const fetchCoachings = (coacheeId: number): Promise<CoachingSession[]> =>
  orNothing(CoachingAPIHelper.getCoachingHistory(0, coacheeId, false), []);
