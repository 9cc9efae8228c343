import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { parseJson } from '../../core/lib/parseJson';
import { readRecords } from '../../core/lib/readValues';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import type { ActivityRecord } from '../../models/activity/Activity';
import type { LearnerModule, LearnerModuleRecord } from '../../models/module/LearnerModule';

type ActivityState = Pick<
  ActivityRecord,
  'activityId' | 'isInProgress' | 'isCompleted' | 'isConsumed' | 'lastAccessedDate'
>;

/** A stored module with what its learner has done since. Activities that were not begun stay as they are. */
export function withProgress(
  record: LearnerModuleRecord,
  { activities, activitiesVariants }: Pick<LearnerModule, 'activities' | 'activitiesVariants'>,
): LearnerModuleRecord {
  const states: ActivityState[] = activitiesVariants.length > 0 ? activitiesVariants.flat() : activities;
  const begun = new Map(
    states
      .filter(({ isInProgress, isCompleted }) => isInProgress || isCompleted)
      .map((state) => [String(state.activityId), state]),
  );
  return {
    ...record,
    activities: readRecords<ActivityRecord>(record.activities).map((activity) => {
      const state = begun.get(String(activity.activityId));
      if (!state) return activity;
      const done = state.isCompleted ? { isCompleted: true, isConsumed: true } : {};
      return { ...activity, isInProgress: true, lastAccessedDate: state.lastAccessedDate, ...done };
    }),
  };
}

/** The address by which the module is asked for, and so found again offline. */
const answerUrl = (moduleId: number) =>
  AppHelper.getApiUrl(
    `api/activity/getModuleWithActivitiesForLearner/${encodeURIComponent(moduleId)}/${AppHelper.UserContexts.LEARNER}?isHostedModule=false`,
  );

async function updateStoredModule(module: LearnerModule) {
  const { userName } = AppHelper.getAppUser();
  const url = answerUrl(module.moduleId);
  const answer = parseJson(await OfflineHelper.retrievePersistedDataForUser(userName, url));
  if (answer?.activities) {
    await OfflineHelper.persistDataForUser(userName, url, JSON.stringify(withProgress(answer, module)));
  }
  const copies = await OfflineHelper.retrieveModuleDataForUser(userName);
  const copy = parseJson(
    copies.find(({ moduleId }) => String(moduleId) === String(module.moduleId))?.moduleData,
  );
  if (copy?.activities) await OfflineHelper.persistModuleData(userName, withProgress(copy, module));
}

/** Keeps what is stored of the module on the device in step, for the next time that it is opened offline. */
export async function updateOfflineActivityData(module: LearnerModule) {
  if (module.isHostedModule || !AppHelper.getAppUser()?.allowOffline()) return;
  try {
    await updateStoredModule(module);
    AppEvents.fire('onActivityConsumedOrCompleted', module);
  } catch {
    // Without a store there is nothing to keep in step.
  }
}
