import { thisMoment } from '../../core/dates/measuredTime';
import { creatingOnce } from '../../core/requests/creatingOnce';
import { refuseNo } from '../../core/requests/refuseNo';
import { AssignmentAPIHelper } from '../../manager/AssignmentAPIHelper';
import type { ActivityAddress } from '../ActivityLoader';
import { LearnerAssignmentActivity } from './LearnerAssignmentActivity';
import type { LoadedAssignment } from './useAssignment';

/** The learner's copy; null when there is none. */
export async function getAssignment({
  activityId,
}: Pick<ActivityAddress, 'activityId'>): Promise<LoadedAssignment | null> {
  const record = await AssignmentAPIHelper.getAssignmentActivityDetails(activityId);
  if (!record) return null;
  const { analyticsId } = record;
  return { assignment: new LearnerAssignmentActivity(record), analyticsId, startTime: thisMoment() };
}

const resetOnce = creatingOnce();

/** Opens the assignment for another attempt, which costs one. */
export const resetAssignment = (assignmentId: number, activityId: number): Promise<boolean> =>
  resetOnce(
    String(assignmentId),
    async () => {
      refuseNo(await AssignmentAPIHelper.resetAssignmentForReattempt(assignmentId));
      return true;
    },
    async () => {
      const opened = await getAssignment({ activityId });
      const isReset = opened && !LearnerAssignmentActivity.isHandedIn(opened.assignment.participantStatus);
      return isReset ? true : undefined;
    },
  );
