import { thisMoment } from '../../core/dates/measuredTime';
import { AssignmentAPIHelper } from '../../manager/AssignmentAPIHelper';
import type { ActivityAddress } from '../ActivityLoader';
import { LearnerAssignmentActivity } from './LearnerAssignmentActivity';
import type { LoadedAssignment } from './useAssignment';

/** The learner's copy; null when there is none. */
export async function getAssignment({ activityId }: ActivityAddress): Promise<LoadedAssignment | null> {
  const record = await AssignmentAPIHelper.getAssignmentActivityDetails(activityId);
  if (!record) return null;
  const { analyticsId } = record;
  return { assignment: new LearnerAssignmentActivity(record), analyticsId, startTime: thisMoment() };
}
