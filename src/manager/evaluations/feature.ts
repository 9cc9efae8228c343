import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature, ScreenProps } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    PENDING_ASSESSMENT_FEEDBACKS: { isHistory?: boolean };
    PEOPLE_EVALUATION_WEB_VIEW: {
      evaluationId?: number | string;
      evaluationRunId?: number | string;
      evaluationCategory?: number;
      postMessageType: 'survey-learner-response' | 'evaluation-data-response';
      entityId?: number | string;
      eventData?: Record<string, any>;
      showHeader?: boolean;
      headerTitle?: string;
      isFromNotification?: boolean;
      onClose?: () => void;
      onSurveyCompleted?: () => void;
    };
  }
}

/** The page says whether it needs a header. */
const evaluationHeader = (props: ScreenProps) => ({
  ...stackHeader({ titleParam: 'headerTitle' })(props),
  headerShown: props.route.params?.showHeader === true,
});

export const evaluations: Feature = {
  fullScreenWidgets: { [MaxedSingleWidgetViewKeys.PEOPLE_EVALUATION]: { props: { horizontal: false } } },
  screens: {
    ASSESSMENT_EVALUATION_TABVIEW: { header: sharedHeader },
    ASSESSMENT_FEEDBACK_WEBVIEW: { header: stackHeader({ titleParam: 'headerTitle' }) },
    ASSESSMENT_SCORESHEET: { header: sharedHeader },
    FEEDBACK_VIEW: {
      header: stackHeader({ text: ({ peopleEvaluation }) => peopleEvaluation.feedbackTitle }),
    },
    PENDING_ASSESSMENT_FEEDBACKS: { header: sharedHeader },
    PEOPLE_EVALUATION_WEB_VIEW: { header: evaluationHeader },
    STANDALONE_SURVEY_LIST_VIEW: {
      header: stackHeader({ text: ({ peopleEvaluation }) => peopleEvaluation.standaloneSurveyList }),
    },
  },
  notificationHandlers,
};
