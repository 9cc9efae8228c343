import type { Activity } from '../../models/activity/Activity';
import { Module } from '../../models/module/Module';
import type { ActivityVariant } from '../../models/module/onGroupVariantsOfActivities';
import { isActivityCompleted } from './activityStates';
import type { OpenModule, SelectedModule } from './openingOf';

interface ActivityRoute {
  index: number;
  opening: OpenModule;
  selected: SelectedModule;
  isHostedModule: boolean;
  moocModuleId?: number;
  moocPartnerId?: number;
}

/** The params of the screen for the activity at `index`, without the callbacks. */
export function activityRouteParams({ index, opening, selected, ...hosted }: ActivityRoute) {
  const { module, activities, wasInProgress } = opening;
  const listed = activities[index];
  const variants = module.getVariantInfoOfAnActivity(index);
  const preferred = variants.length > 1 ? module.getPreferredActivityFromAVariant(variants) : undefined;
  const activity: Activity | ActivityVariant = preferred ?? listed;
  const { isHostedModule, moocModuleId, moocPartnerId } = hosted;
  // `selected.estimatedDuration` belongs to the activity that was chosen before the module opened, not to the
  // others.
  const isSelected = listed.activityId === selected.activityIdToTrigger;
  const seconds = (isSelected && selected.estimatedDuration) || listed.estimatedDuration;
  return {
    activity,
    canShowFooterNavigation: !module.isLiveModule(),
    isNextActivityMandatory: module.isNextActivityMandatoryAndRigidFlow(index, activities),
    canAccessNextActivityWithRespectToRigidFlow: module.canAccessNextActivityWithRespectToRigidFlow(
      index,
      activities,
    ),
    activityVolume: activity.volume,
    currentActivityIndex: index,
    totalNoOfActivities: activities.length,
    isGoOneModule: module.isGoOneModule(),
    activityVariantsInfo: variants,
    hasUserAccessedAnyVariantOfActivity: preferred !== undefined,
    displayedActivityId: listed.activityId,
    isThisTheLastActivityToComplete:
      !opening.isLaunched &&
      Module.isThisTheLastActivityToComplete(
        activities,
        module.getActivitiesVariantsInfo(),
        index,
        activities.length,
      ),
    isHostedModule,
    moduleId: (isHostedModule && moocModuleId) || module.moduleId,
    moocPartnerId,
    moduleDueDate: module.moduleDueDate,
    isDueLockNeeded: module.getMetaInformation().isDueLockNeeded === true,
    isCompleted: module.completionPercentage === 100,
    isNewActivity: (isSelected ? selected.isNewActivity : undefined) ?? !wasInProgress.get(listed.activityId),
    estimatedDuration: seconds * 1000,
    currentIsInProgress: activity.isInProgress,
    isToComplete: !isActivityCompleted(module, activities, index),
    moduleType: module.moduleType,
  };
}
