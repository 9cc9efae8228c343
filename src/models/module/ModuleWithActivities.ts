import type { Activity } from '../activity/Activity';
import { readDate } from '../readDate';
import { canAccessNextInRigidFlow } from './activityRules';
import { ModuleFields, type ModuleRecord } from './ModuleFields';
import { type ActivityVariant, onGroupVariantsOfActivities } from './onGroupVariantsOfActivities';

type Started = Pick<Activity, 'isInProgress' | 'isCompleted'>;

/** A module's activities in their languages and in their order. */
export class ModuleWithActivities extends ModuleFields {
  /** One language version of each activity. */
  activities: Activity[];
  /** All language versions of each activity, by position. */
  activitiesVariants: ActivityVariant[][];
  uniqueLanguagesForActivities: (string | undefined)[];

  constructor(record: ModuleRecord) {
    super(record);
    const grouped = onGroupVariantsOfActivities(record.activities);
    this.activities = grouped.activities;
    this.activitiesVariants = grouped.activitiesVariants;
    this.uniqueLanguagesForActivities = grouped.uniqueLanguagesForActivities;
  }

  getUniqueLanguageForActivities() {
    return this.uniqueLanguagesForActivities;
  }
  getActivitiesVariantsInfo() {
    return this.activitiesVariants;
  }
  getVariantInfoOfAnActivity(position: number): ActivityVariant[] {
    return this.activitiesVariants[position] ?? [];
  }
  /** The language version that the learner opened last. */
  getPreferredActivityFromAVariant(variants: ActivityVariant[]): ActivityVariant | undefined {
    const openedAt = (variant: ActivityVariant) => readDate(variant.lastAccessedDate)?.getTime() ?? 0;
    const opened = variants.filter(
      (variant) => variant.isInProgress || variant.isCompleted || openedAt(variant) > 0,
    );
    return opened.sort((one, other) => openedAt(other) - openedAt(one))[0];
  }
  getDisplayedActivityIdByIndex(position: number): Activity | undefined {
    return this.activities[position];
  }
  getActivityFromAVariantByIndexAndId(position: number, activityId: number): ActivityVariant | undefined {
    return this.getVariantInfoOfAnActivity(position).find((variant) => variant.activityId === activityId);
  }
  areAllActivitiesNotStarted() {
    const all: Started[] = [...this.activities, ...this.activitiesVariants.flat()];
    return !all.some(({ isInProgress, isCompleted }) => isInProgress || isCompleted);
  }
  private changeActivity(position: number, activityId: number, change: Partial<ActivityVariant>) {
    const variant = this.getActivityFromAVariantByIndexAndId(position, activityId);
    const activity = this.activities.find((entry) => entry.activityId === activityId);
    for (const target of [variant, activity]) if (target) Object.assign(target, change);
  }
  setActivityIsInProgress(position: number, activityId: number) {
    const lastAccessedDate = new Date().toISOString();
    this.changeActivity(position, activityId, { isInProgress: true, lastAccessedDate });
  }
  setActivityIsInProgressOnQuizReset(position: number, activityId: number) {
    const change = { isInProgress: true, isCompleted: false, isConsumed: false };
    this.changeActivity(position, activityId, change);
  }

  private get isRigidFlow(): boolean {
    return Boolean(this.getMetaInformation().maintainSequence);
  }
  isNextActivityMandatoryAndRigidFlow(position: number, activities: Activity[]) {
    return this.isRigidFlow && Boolean(activities[position + 1]?.isMandatory);
  }
  canAccessNextActivityWithRespectToRigidFlow(position: number, activities: Activity[]) {
    return this.isRigidFlow && canAccessNextInRigidFlow(position, activities);
  }
}
