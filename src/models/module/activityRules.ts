import type { Activity } from '../activity/Activity';
import type { ActivityVariant } from './onGroupVariantsOfActivities';

type ListedActivity = Pick<Activity, 'isMandatory' | 'isCompleted' | 'isConsumed'>;
type Variants = readonly Pick<ActivityVariant, 'isCompleted'>[][];

/** Completing any language version completes an activity. */
function completedActivities<T extends ListedActivity>(activities: readonly T[], variants: Variants): T[] {
  return activities.filter((activity, position) => {
    const group = variants[position] ?? [];
    return group.length > 0 ? group.some(({ isCompleted }) => isCompleted) : activity.isCompleted;
  });
}

const isMandatory = (activity: ListedActivity) => activity.isMandatory;

export function isMandatoryActivitiesCompleted(
  activities: readonly ListedActivity[],
  variants: Variants = [],
): boolean {
  const completed = completedActivities(activities, variants);
  const mandatory = activities.filter(isMandatory);
  return (mandatory.length > 0 ? mandatory : activities).every((activity) => completed.includes(activity));
}

export function isThisTheLastActivityToComplete(
  activities: readonly ListedActivity[],
  variants: Variants = [],
  position: number,
  totalCount: number,
): boolean {
  const completed = completedActivities(activities, variants);
  const mandatoryCount = activities.filter(isMandatory).length;
  if (mandatoryCount === 0) return completed.length === totalCount - 1;
  const isOneLeft = completed.filter(isMandatory).length === mandatoryCount - 1;
  return isOneLeft && Boolean(activities[position]?.isMandatory);
}

/** Whether the activity after this one is open, in a module whose activities have a fixed order. */
export function canAccessNextInRigidFlow(position: number, activities: readonly ListedActivity[]): boolean {
  const current = activities[position];
  const next = activities[position + 1];
  if (!current || !next) return false;
  if (current.isMandatory) return next.isMandatory;
  if (!next.isMandatory) return false;
  return activities.slice(0, position).filter(isMandatory).at(-1)?.isConsumed ?? false;
}
