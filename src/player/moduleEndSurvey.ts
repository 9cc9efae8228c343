import type { Navigation } from '../core/Navigation';
import type { Activity } from '../models/activity/Activity';
import { Module } from '../models/module/Module';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';

const MODULE_FEEDBACK = 1;

/** Whether the evaluation at the module's end is open to the learner. */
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
      // Without an id it is not offered a second time.
      Object.assign(module, { evaluationId: 0, evaluationRunId: 0, evaluationName: '' });
      onCompleted(module);
    },
  });
}
