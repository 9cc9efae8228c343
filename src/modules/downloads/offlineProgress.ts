import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { parseJson } from '../../core/lib/parseJson';
import { readRecords } from '../../core/lib/readValues';
import { OfflineHelper } from '../../core/offline/OfflineHelper';
import { updateCachedReply } from '../../core/requests/replyCache';
import type { ActivityRecord } from '../../models/activity/Activity';
import type { LearnerModule, LearnerModuleRecord } from '../../models/module/LearnerModule';

type ActivityState = Pick<
  ActivityRecord,
  'activityId' | 'isInProgress' | 'isCompleted' | 'isConsumed' | 'lastAccessedDate'
>;

/** Adds the learner's progress to a stored module. Activities that were not started stay unchanged. */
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
    activities: readRecords(record.activities).map((activity) => {
      const state = begun.get(String(activity.activityId));
      if (!state) return activity;
      const done = state.isCompleted ? { isCompleted: true, isConsumed: true } : {};
      return { ...activity, isInProgress: true, lastAccessedDate: state.lastAccessedDate, ...done };
    }),
  };
}

/** The module as it was before the learner began it. */
export const withoutProgress = <Module extends LearnerModuleRecord>(record: Module): Module => ({
  ...record,
  isComplete: false,
  completionPercentage: 0,
  startedOn: null,
  completedOn: undefined,
  activityIdToTrigger: 0,
  moduleCompletionPoints: {},
  activities: readRecords(record.activities).map((activity) => ({
    ...activity,
    isInProgress: false,
    isCompleted: false,
    isConsumed: false,
    lastAccessedDate: undefined,
  })),
});

/** The address from which the module is loaded. Its stored reply is found by the same address. */
export const storedModuleUrl = (moduleId: number) =>
  AppHelper.getApiUrl(
    `api/activity/getModuleWithActivitiesForLearner/${encodeURIComponent(moduleId)}/${AppHelper.UserContexts.LEARNER}?isHostedModule=false`,
  );

/** Changes both copies of a module on this device: the reply that opens it, and the one in the list of downloads. */
export async function changeStoredModule(
  moduleId: number,
  change: (stored: LearnerModuleRecord) => LearnerModuleRecord,
) {
  const { userName } = AppHelper.getAppUser();
  await updateCachedReply<LearnerModuleRecord>(storedModuleUrl(moduleId), (answer) =>
    answer.activities ? change(answer) : answer,
  );
  const copy = parseJson((await OfflineHelper.retrieveModuleData(userName, moduleId))?.moduleData);
  if (copy?.activities) await OfflineHelper.persistModuleData(userName, change(copy));
}

/**
 * Saves the learner's progress to the copies of the module on this device, so that it shows when the module
 * is opened offline.
 */
export async function updateOfflineActivityData(module: LearnerModule) {
  if (module.isHostedModule || !AppHelper.getAppUser()?.allowOffline()) return;
  try {
    await changeStoredModule(module.moduleId, (stored) => withProgress(stored, module));
    AppEvents.fire('onActivityConsumedOrCompleted', module);
  } catch {
    // If the store fails, there is no copy to update.
  }
}
