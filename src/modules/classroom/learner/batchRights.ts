import type { LearnerModule } from '../../../models/module/LearnerModule';

/**
 * Whether learners may leave or change their batch. They may not after they have attended, or where the batch
 * forbids it.
 */
export function batchRightsOf(module: LearnerModule, ownBatchId = module.batchInfo?.batchId ?? 0) {
  const isFree = !module.isUserPresentInModule() && !module.isUnenrollRestrictedFromBatch();
  const isCompleted = module.isClassRoomModuleCompleted();
  const hasChosenIt = module.isUserSelfEnrolledToBatch(ownBatchId);
  const mayChoose =
    module.discoverabilityData.isSelfEnrollmentAllowed === true ||
    (module.isMappedUnderJourney && module.isUserSelfEnrolledToModule());
  return {
    canUnEnroll: isFree && !isCompleted && hasChosenIt,
    canChangeBatch: isFree && mayChoose && (hasChosenIt || isCompleted),
  };
}
