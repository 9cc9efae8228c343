import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { forgetOwnWrites } from '../../core/requests/ownWrites';

interface LeftBatch {
  moduleId: number;
  batchId: number;
  /** The learner was in no other batch, so they have left the whole module. */
  isOut: boolean;
}

/** Notifies everything that shows the learner's modules that they have left a batch. */
export function notifyLeftBatch({ moduleId, batchId, isOut }: LeftBatch) {
  // The learner gets the coins back, and starts from the beginning after joining again.
  forgetOwnWrites();
  if (isOut) AppEvents.fire('removeUnEnrolledModule', { moduleId });
  fireRefreshEvents('leftModule');
  AppEvents.fire('refreshBatchStatus', 0);
  AppEvents.fire('refreshBatchStatusAfterUnenroll', batchId);
}
