import { thisMoment } from '../../core/dates/measuredTime';
import { refuseFailed } from '../../core/requests/refuseNo';
import { AssignmentAPIHelper } from '../../manager/AssignmentAPIHelper';
import type { ActivityAddress } from '../ActivityLoader';
import { LearnerAssignmentActivity } from './LearnerAssignmentActivity';
import { noteNextAttempt, readAssignment } from './ownAnswers';
import type { LoadedAssignment } from './useAssignment';

/** The learner's copy; null when there is none. */
export async function getAssignment({
  activityId,
}: Pick<ActivityAddress, 'activityId'>): Promise<LoadedAssignment | null> {
  const record = await AssignmentAPIHelper.getAssignmentActivityDetails(activityId);
  if (!record) return null;
  const { analyticsId } = record;
  return { assignment: readAssignment(record), analyticsId, startTime: thisMoment() };
}

const { NOT_STARTED, IN_PROGRESS } = LearnerAssignmentActivity.ParticipantAssignmentQuestionStatus;
const OPEN: unknown[] = [NOT_STARTED, IN_PROGRESS];

/** The learner may have begun the next attempt on another device, or may even have handed it in. */
const isAnotherAttempt = (now: LearnerAssignmentActivity, shown: LearnerAssignmentActivity) =>
  OPEN.includes(now.participantStatus) ||
  now.remainingAttempts !== shown.remainingAttempts ||
  !now.checkIfGraded();

/** Opens the assignment for another attempt, which costs one, unless the result on show is an old one. */
export async function resetAssignment(shown: LearnerAssignmentActivity, activityId: number): Promise<void> {
  const opened = await getAssignment({ activityId });
  if (opened && isAnotherAttempt(opened.assignment, shown)) return;
  const reply = await AssignmentAPIHelper.resetAssignmentForReattempt(shown.assignmentId);
  refuseFailed(reply);
  // After a bare "false", the next look decides.
  if (reply !== false) noteNextAttempt(shown);
}
