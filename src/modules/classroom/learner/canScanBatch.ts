import { AppHelper } from '../../../core/AppHelper';
import { ModuleBatch } from '../../../models/classroom/ModuleBatch';
import { hasBegun } from '../sessionRules';

const { PRESENT } = ModuleBatch.ParticipantAttendanceStatus;

/** A batch without sessions has one code for all of it; the others are scanned session by session. */
export function canScanBatch(batch: ModuleBatch | undefined): boolean {
  if (!batch || batch.iltBatchSessions.length > 0 || batch.isCompleted()) return false;
  const { userId } = AppHelper.getAppUser();
  const me = batch.batchParticipants.find(({ participantId }) => participantId === userId);
  return me?.attendance !== PRESENT && hasBegun(batch.batchStartDate);
}
