import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { EvaluationType } from '../../../models/evaluationKinds';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import type { EvaluationGroup } from './evaluationGroups';

interface Opener {
  navigation: Navigation;
  /** All groups of the inbox. */
  evaluationGroups: EvaluationGroup[];
}

const isFeedback = ({ evaluationType }: EvaluationGroup) =>
  evaluationType === EvaluationType['360_DEGREE_FEEDBACK'];

function openSingle(navigation: Navigation, group: EvaluationGroup) {
  const { evaluationId, evaluationRunId, evaluationCategory, evaluationName } = group;
  const shared = {
    evaluationId,
    evaluationRunId,
    evaluationCategory: evaluationCategory as number,
    evaluationName,
  };
  navigateToScreen(
    navigation,
    RouteNames.PEOPLE_EVALUATION_WEB_VIEW,
    isFeedback(group)
      ? { ...shared, postMessageType: 'evaluation-data-response' }
      : {
          ...shared,
          showHeader: true,
          headerTitle: evaluationName,
          postMessageType: 'survey-learner-response',
        },
  );
}

/** Opens the list of pending tasks of one kind, or directly the only survey or feedback. */
export function openGroup({ navigation, evaluationGroups }: Opener, group: EvaluationGroup): void {
  const { evaluationType } = group;
  if (group.isAssessment) {
    const title = CurrentLanguage.Language.peopleAnalytics.assessments;
    navigateToScreen(navigation, RouteNames.PENDING_ASSESSMENT_FEEDBACKS, { title });
  } else if (group.isOJT) {
    navigateToScreen(navigation, RouteNames.OJT_TAB_VIEW, { ojtItem: group });
  } else if (group.isForm) {
    navigateToScreen(navigation, RouteNames.FLE_WEB_EXTERNAL_PAGE_VIEW, { isFromDeepLinking: false });
  } else if (evaluationType === EvaluationType.APPROVAL_APPROVER) {
    navigateToScreen(navigation, RouteNames.APPROVAL_MODULE_LIST);
  } else if (evaluationType === EvaluationType.APPROVAL_LEARNER) {
    navigateToScreen(navigation, RouteNames.APPROVAL_MODULE_LIST, { isLearner: true });
  } else if (group.count === 1) {
    openSingle(navigation, group);
  } else if (isFeedback(group)) {
    navigateToScreen(navigation, RouteNames.FEEDBACK_VIEW, { evaluation: group, evaluationGroups });
  } else {
    navigateToScreen(navigation, RouteNames.STANDALONE_SURVEY_LIST_VIEW, {
      isModuleSurvey: evaluationType === EvaluationType.MODULE_FEEDBACK,
    });
  }
}
