import { AppHelper } from '../core/AppHelper';
import { readRecords } from '../core/lib/readValues';
import { getJson } from '../core/requests/request';
import type { LearnerModuleRecord } from '../models/module/LearnerModule';
import { changeStoredModule, storedModuleUrl } from './module/offlineProgress';

/**
 * Marks in downloaded modules what the learner has completed on other devices: offline, the next activities
 * would otherwise stay locked. Takes nothing from the server's reply but that, as the server may not know yet
 * what was done offline.
 */
export async function addCompletedToDownloads(moduleIds: readonly number[]) {
  for (const moduleId of moduleIds) {
    if (!AppHelper.getOnlineStatus()) return;
    const reply = await getJson<LearnerModuleRecord | null>(storedModuleUrl(moduleId), {
      suppressEvents: true,
    }).catch(() => null);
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
