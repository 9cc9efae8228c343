import { CoachingAPIHelper, type CoachingSession } from '../../CoachingAPIHelper';

/** All that somebody has been coached in; an empty reply says that there is nothing. */
export const fetchCoachings = (coacheeId: number): Promise<CoachingSession[]> =>
  CoachingAPIHelper.getCoachingHistory(0, coacheeId, false).catch((failure) => {
    if (failure === undefined) return [];
    throw failure;
  });
