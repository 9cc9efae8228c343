import { AppHelper } from '../../core/AppHelper';
import { readRecords } from '../../core/lib/readValues';
import { getJson } from '../../core/requests/request';
import { LearnerModule } from '../../models/module/LearnerModule';
import type { ModuleWithActivitiesReply } from '../ModuleActivitiesApi';
import { deleteOfflineCopy } from './deleteOfflineCopy';
import { changeStoredModule, storedModuleUrl } from './offlineProgress';

/**
 * Marks in downloaded modules what the learner has completed on other devices: offline, the next activities
 * would otherwise stay locked. Nothing else is taken from the server's reply, because the server may not know
 * yet what was done offline. Deletes the copies of modules that the learner is no longer enrolled in.
 */
export async function addCompletedToDownloads(moduleIds: readonly number[]) {
  for (const moduleId of moduleIds) {
    if (!AppHelper.getOnlineStatus()) return;
    const reply = await getJson<ModuleWithActivitiesReply | null>(storedModuleUrl(moduleId), {
      suppressEvents: true,
    }).catch(() => null);
    if (Number(reply?.errorCode) === LearnerModule.accessabilityErrorCodes.NOT_ENROLLED) {
      await deleteOfflineCopy(moduleId);
      continue;
    }
    const completed = new Map(
      readRecords(reply?.activities)
        .filter(({ isCompleted }) => isCompleted === true)
        .map((activity) => [String(activity.activityId), activity]),
    );
    if (completed.size === 0) continue;
    await changeStoredModule(moduleId, (stored) => ({
      ...stored,
      activities: readRecords(stored.activities).map((activity) =>
        activity.isCompleted ? activity : (completed.get(String(activity.activityId)) ?? activity),
      ),
    }));
  }
}
