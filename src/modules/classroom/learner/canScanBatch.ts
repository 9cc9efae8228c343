import { AppHelper } from '../../../core/AppHelper';
import { isSameId } from '../../../core/lib/isSameId';
import { ModuleBatch } from '../../../models/classroom/ModuleBatch';
import { hasBegun } from '../sessionRules';

const { PRESENT } = ModuleBatch.ParticipantAttendanceStatus;

/**
 * Whether the learner can scan a code for the whole batch. If it has sessions, each session has its own code
 * instead.
 */
export function canScanBatch(batch: ModuleBatch | undefined): boolean {
  if (!batch || batch.iltBatchSessions.length > 0 || batch.isCompleted()) return false;
  const { userId } = AppHelper.getAppUser();
  const me = batch.batchParticipants.find(({ participantId }) => isSameId(participantId, userId));
  return me?.attendance !== PRESENT && hasBegun(batch.batchStartDate);
}
