import { thisMoment } from '../../core/dates/measuredTime';
import { throwIfStatusFalse } from '../../core/requests/throwIfRefused';
import type { ActivityAddress } from '../ActivityLoader';
import { AssignmentAPIHelper } from '../AssignmentAPIHelper';
import { LearnerAssignmentActivity } from './LearnerAssignmentActivity';
import { readAssignment, rememberNextAttempt } from './ownAnswers';
import type { LoadedAssignment } from './useAssignment';

/** The learner's assignment; null if the server has none. */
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

/** Whether the learner has already begun the next attempt on another device, or even handed it in. */
const isAnotherAttempt = (now: LearnerAssignmentActivity, shown: LearnerAssignmentActivity) =>
  OPEN.includes(now.participantStatus) ||
  now.remainingAttempts !== shown.remainingAttempts ||
  !now.checkIfGraded();

/** Opens another attempt, which uses one up. Does nothing if another device has already opened it. */
export async function resetAssignment(shown: LearnerAssignmentActivity, activityId: number): Promise<void> {
  const opened = await getAssignment({ activityId });
  if (opened && isAnotherAttempt(opened.assignment, shown)) return;
  const reply = await AssignmentAPIHelper.resetAssignmentForReattempt(shown.assignmentId);
  throwIfStatusFalse(reply);
  // A bare "false" may mean yes or no: the next load shows whether the attempt is open.
  if (reply !== false) rememberNextAttempt(shown);
}
