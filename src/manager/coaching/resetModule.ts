import { forgetOwnWrites } from '../../core/requests/ownWrites';
import { CoachingAPIHelper } from '../CoachingAPIHelper';

/** Lets the learner begin a module anew. */
export async function resetModule(moduleId: number, learnerId: number) {
  await CoachingAPIHelper.resetUserModuleProgress({ moduleId, userIds: [learnerId] });
  // What the learner has saved a moment ago is part of the progress that is gone.
  forgetOwnWrites();
  try {
    const { forgetProgress } = await import('../../player/forgetProgress');
    await forgetProgress(moduleId);
  } catch {
    // The learner may not work offline, or the store has failed: there is no copy to change.
  }
}
