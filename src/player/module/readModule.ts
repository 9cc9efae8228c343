import { thisMoment } from '../../core/dates/measuredTime';
import { readRecords } from '../../core/lib/readValues';
import { forThisSession } from '../../core/requests/forThisSession';
import { updateCachedReply } from '../../core/requests/replyCache';
import { LearnerModule, type LearnerModuleRecord } from '../../models/module/LearnerModule';
import { storedModuleUrl, withoutProgress } from '../../modules/downloads/offlineProgress';
import { ModuleActivitiesApi, type ModuleWithActivitiesReply } from '../../modules/ModuleActivitiesApi';
import { hasJustEnrolled } from '../../modules/ownEnrolments';
import { mayPrecedeReset } from '../moduleResets';

/** Milliseconds. */
const PAUSE = 500;

/**
 * Loads a module with its activities. Asks again while the server does not know yet that the learner has joined it,
 * and leaves out progress from before a reset.
 */
export async function readModule(
  moduleId: number | string,
  moduleType: number,
  isHostedModule: boolean,
): Promise<ModuleWithActivitiesReply> {
  const asked = thisMoment();
  const isNew = hasJustEnrolled();
  const reply = await ModuleActivitiesApi.getModuleAndAllActivitiesForLearner(
    moduleId,
    moduleType,
    isHostedModule,
  );
  if (isNew && Number(reply.errorCode) === LearnerModule.accessabilityErrorCodes.NOT_ENROLLED) {
    await forThisSession(new Promise((resolve) => setTimeout(resolve, PAUSE)));
    return readModule(moduleId, moduleType, isHostedModule);
  }
  const hasProgress = readRecords(reply.activities).some(
    ({ isInProgress, isCompleted }) => isInProgress || isCompleted,
  );
  if (!hasProgress || isHostedModule || !mayPrecedeReset(moduleId, asked)) return reply;
  // Without a connection, the old progress would otherwise be back.
  await updateCachedReply<LearnerModuleRecord>(storedModuleUrl(Number(moduleId)), withoutProgress);
  return withoutProgress(reply);
}
