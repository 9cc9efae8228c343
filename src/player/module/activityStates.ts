import type { Activity } from '../../models/activity/Activity';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';
import type { OpenModule } from './openingOf';

export type ListedActivities = Pick<OpenModule, 'module' | 'isLaunched'> & {
  activities: readonly Activity[];
};

type State = 'isCompleted' | 'isInProgress';

/** Whether the activity or one of its language variants has this state. */
const hasState = (module: LearnerModule, activity: Activity | undefined, index: number, state: State) =>
  Boolean(activity?.[state]) || module.getVariantInfoOfAnActivity(index).some((variant) => variant[state]);

export const isActivityCompleted = (module: LearnerModule, activities: readonly Activity[], index: number) =>
  hasState(module, activities[index], index, 'isCompleted');

export const isActivityInProgress = (module: LearnerModule, activities: readonly Activity[], index: number) =>
  hasState(module, activities[index], index, 'isInProgress');

export const areMandatoryActivitiesCompleted = ({ module, activities, isLaunched }: ListedActivities) =>
  activities.length > 0 &&
  (!isLaunched || module.isModuleCompleted()) &&
  Module.isMandatoryActivitiesCompleted(activities, module.getActivitiesVariantsInfo());

/**
 * If a module keeps its order, an activity opens once all mandatory ones before it are completed. Completed
 * activities always open.
 */
export function canAccessActivity(module: LearnerModule, activities: readonly Activity[], index: number) {
  if (!activities[index]) return false;
  if (!module.getMetaInformation().maintainSequence) return true;
  const isDone = (position: number) => isActivityCompleted(module, activities, position);
  return (
    isDone(index) ||
    activities.slice(0, index).every((activity, position) => !activity.isMandatory || isDone(position))
  );
}

/** Marks an activity as completed. Only the newest completion keeps `isFirstTimeCompletion`. */
export function markActivityConsumed(
  module: LearnerModule,
  activities: readonly Activity[],
  variantActivityId: number,
  displayedActivityId: number,
): boolean {
  const index = activities.findIndex(({ activityId }) => activityId === displayedActivityId);
  if (index < 0) return false;
  const done = { isConsumed: true, isCompleted: true };
  for (const [position, activity] of activities.entries()) {
    if (position !== index) {
      if (activity.isConsumed && activity.isCompleted) activity.isFirstTimeCompletion = false;
    } else if (!(activity.isConsumed && activity.isCompleted)) {
      const variant = module.getActivityFromAVariantByIndexAndId(index, variantActivityId);
      if (variant) Object.assign(variant, done);
      Object.assign(activity, done, { isFirstTimeCompletion: true });
    }
  }
  return true;
}
