import type { LearnerModule } from '../../../models/module/LearnerModule';

/** What learners may do with the batch that they are in: not once they have attended, nor where it is restricted. */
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
