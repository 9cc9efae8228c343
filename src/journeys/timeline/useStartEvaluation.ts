import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readRecord } from '../../core/lib/readValues';
import type { Navigation } from '../../core/Navigation';
import { showFailureBriefly } from '../../core/showFailure';
import { EvaluationType } from '../../models/evaluationKinds';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import type { TimelineItem } from '../journeyRules';
import { pushEvaluationsToLearners } from '../requests';

/** Opens an evaluation of the journey; the first time, the server has to assign it to the learner first. */
export function useStartEvaluation(item: TimelineItem) {
  const navigation = useNavigation<Navigation>();
  const [isBusy, setBusy] = useState(false);
  const isSurvey = item.evaluationType === EvaluationType.GENERAL_FEEDBACK;
  const { evaluationId, evaluationType, evaluationCategory, evaluationName } = item;

  const navigateToEvaluationWebView = (evaluationRunId: number, counts: string) => {
    const userCompletion = readRecord(counts);
    const isSelfPending = userCompletion.selfCount > 0 && !userCompletion.selfCompletedCount;
    if (!isSurvey && !isSelfPending) {
      fireRefreshEvents('answeredEvaluation');
      return;
    }
    // This screen makes the journey reload once the evaluation is answered.
    navigateToScreen(navigation, RouteNames.PEOPLE_EVALUATION_WEB_VIEW, {
      evaluationId,
      evaluationRunId,
      evaluationCategory,
      evaluationName,
      evaluationType,
      userCompletion,
      showHeader: isSurvey,
      headerTitle: evaluationName,
      postMessageType: isSurvey ? 'survey-learner-response' : 'evaluation-data-response',
    });
  };

  const pushEvaluations = async () => {
    setBusy(true);
    try {
      const pushed = await pushEvaluationsToLearners({
        evaluationId,
        evaluationRunId: item.evaluationRunId,
        evaluationType,
        journeyId: item.journeyId,
        journeyUserMeta: item.journeyUserMeta,
        launchDay: item.launchDay,
        mandatoryId: item.mandatoryId,
        isassigned: false,
        userCompletion: item.userCompletion && JSON.stringify(item.userCompletion),
      });
      // If the learner has opened another screen in the meantime, the evaluation waits in the journey.
      if (navigation.isFocused()) navigateToEvaluationWebView(pushed.evaluationRunId, pushed.userCompletion);
    } catch {
      showFailureBriefly(CurrentLanguage.Language.common.emptyView.sorryWeAreLost);
    } finally {
      setBusy(false);
    }
  };

  const start = () => {
    const isPushed = item.evaluationRunId && readRecord(item.userCompletion).selfCount != null;
    if (isPushed) {
      navigateToEvaluationWebView(item.evaluationRunId, item.userCompletion);
      return;
    }
    const { common, journey } = CurrentLanguage.Language;
    AppAlert.show({
      title: evaluationName,
      message: journey.itemAssignedToYouText,
      positiveText: common.yesText,
      onPositive: pushEvaluations,
      negativeText: common.noText,
    });
  };
  return { start, isBusy };
}
