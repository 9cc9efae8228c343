import { AppHelper } from '../../../core/AppHelper';
import { isSameId } from '../../../core/lib/isSameId';
import { Module } from '../../../models/module/Module';
import type { ListedBatch } from './requests';

/**
 * Updates the list until the server's new one has loaded: it moves the learner to the new batch and frees a
 * seat in the old one.
 */
export function moveLearner(rows: ListedBatch[], oldBatchId: number, newBatchId: number): ListedBatch[] {
  const { userId } = AppHelper.getAppUser();
  const from = rows.find(({ batchId }) => batchId === oldBatchId);
  const to = rows.find(({ batchId }) => batchId === newBatchId);
  const me = from?.batchParticipants.find(({ participantId }) => isSameId(participantId, userId));
  if (from) {
    from.batchParticipants = from.batchParticipants.filter((participant) => participant !== me);
    if (from.allowedEnrollmentType === 0) from.availableEnrollmentMode = Module.ParticipantMode.CONFIRMED;
  }
  if (to && me) to.batchParticipants = [...to.batchParticipants, Object.assign(me, { batchId: newBatchId })];
  return [...rows];
}
