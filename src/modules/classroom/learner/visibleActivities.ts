import { Activity } from '../../../models/activity/Activity';
import type { Module } from '../../../models/module/Module';

const { PRE_MODULE, POST_MODULE } = Activity.ActivityMappingTypes;

/**
 * The activities that a learner may see. Some open only after they have attended, others once the batch is
 * over.
 */
export function visibleActivities<Listed extends Activity>(module: Module, activities: Listed[]): Listed[] {
  if (!module.isUserPresentInModule()) {
    return activities.filter(({ mappingType }) => mappingType === PRE_MODULE);
  }
  if (module.isClassRoomModuleCompleted()) return activities;
  return activities.filter(({ mappingType }) => mappingType !== POST_MODULE);
}
