import type { Navigation } from '../core/Navigation';
import { EvaluationCategory, EvaluationType } from '../models/evaluationKinds';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../shell/navigation/ownScreen';
import { RouteNames } from '../shell/RouteNames';
import { openSurveyPage } from '../webapps/openSurveyPage';
import type { LearningItemsReply } from './requests';

/**
 * Opens the survey about a finished journey. `onComplete` is called only for a survey page inside the app;
 * after an evaluation, the journey reloads by itself.
 */
export async function openSurveyView(
  reply: LearningItemsReply,
  navigation: Navigation,
  onComplete: () => void,
) {
  const { evaluationId, evaluationRunId, userSurveyUrl } = reply;
  if (evaluationId && evaluationRunId) {
    navigateToScreen(navigation, RouteNames.PEOPLE_EVALUATION_WEB_VIEW, {
      evaluationId,
      evaluationRunId,
      evaluationCategory: EvaluationCategory.SELF,
      evaluationType: EvaluationType.JOURNEY_FEEDBACK,
      showHeader: false,
      postMessageType: 'survey-learner-response',
    });
  } else if (userSurveyUrl) {
    const isOutside = await openSurveyPage(navigation, {
      uri: userSurveyUrl,
      onComplete: () => onComplete(),
    });
    if (isOutside) closeOwnScreen(navigation);
  }
}
