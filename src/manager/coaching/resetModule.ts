import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { forgetOwnWrites } from '../../core/requests/ownWrites';
import { CoachingAPIHelper } from '../CoachingAPIHelper';
// It listens to "module:reset", and the learner may open the player only later.
import '../../player/moduleResets';

/** Lets the learner begin a module again. */
export async function resetModule(moduleId: number, learnerId: number) {
  await CoachingAPIHelper.resetUserModuleProgress({ moduleId, userIds: [learnerId] });
  // The reset has also deleted what the learner saved a moment ago.
  forgetOwnWrites();
  AppEvents.fire('module:reset', moduleId);
  try {
    // The coaching opens only after this, so don't load the code for learners who can't have a copy.
    if (!AppHelper.getAppUser().allowOffline()) return;
    const { forgetProgress } = await import('../../player/forgetProgress');
    await forgetProgress(moduleId);
  } catch {
    // If the store fails, there is no copy to change.
  }
}
