import { CoachingAPIHelper, type CoachingSession } from '../../CoachingAPIHelper';
import { orNothing } from '../orNothing';

/** All that somebody has been coached in. */
export const fetchCoachings = (coacheeId: number): Promise<CoachingSession[]> =>
  orNothing(CoachingAPIHelper.getCoachingHistory(0, coacheeId, false), []);
