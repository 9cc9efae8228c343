import type { Navigation } from '../core/Navigation';
import { openSurveyPage } from '../live/openSurveyPage';
import { EvaluationCategory, EvaluationType } from '../manager/evaluationKinds';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../shell/navigation/ownScreen';
import { RouteNames } from '../shell/RouteNames';
import type { LearningItemsReply } from './requests';

/**
 * Asks the learner how the journey was. `onComplete` is called by a survey that opens by its address inside the
 * app; an evaluation has the journey load again by itself.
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
