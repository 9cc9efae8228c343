import type { Navigation } from '../core/Navigation';
import type { Activity } from '../models/activity/Activity';
import { Module } from '../models/module/Module';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';

const MODULE_FEEDBACK = 1;

/** Whether the learner can open the survey at the end of the module. */
export function canShowModuleEndSurvey(module: Module, activities: readonly Activity[]): boolean {
  const isEnabled = Number(module.evaluationId) > 0 && module.getMetaInformation().isSurveyEnabled === true;
  if (!isEnabled || module.isClassRoomModule()) return isEnabled;
  return (
    module.isSelfPaced() &&
    Module.isMandatoryActivitiesCompleted(activities, module.getActivitiesVariantsInfo())
  );
}

export function openModuleEndSurvey<Taken extends Module>(
  navigation: Navigation,
  module: Taken,
  onCompleted: (module: Taken) => void,
) {
  navigateToScreen(navigation, RouteNames.PEOPLE_EVALUATION_WEB_VIEW, {
    evaluationId: module.evaluationId,
    evaluationRunId: module.evaluationRunId,
    evaluationCategory: MODULE_FEEDBACK,
    postMessageType: 'survey-learner-response',
    showHeader: true,
    headerTitle: module.evaluationName,
    onSurveyCompleted: () => {
      // Remove the survey from the module, so that it isn't offered again.
      Object.assign(module, { evaluationId: 0, evaluationRunId: 0, evaluationName: '' });
      onCompleted(module);
    },
  });
}
