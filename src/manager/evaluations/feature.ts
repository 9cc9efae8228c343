import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature, ScreenProps } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    PENDING_ASSESSMENT_FEEDBACKS: { isHistory?: boolean };
    PEOPLE_EVALUATION_WEB_VIEW: {
      /** What the web app gets: a survey's data, or an evaluation's. */
      postMessageType: 'survey-learner-response' | 'evaluation-data-response';
      evaluationId?: number | string;
      evaluationRunId?: number | string;
      /** One of `EvaluationCategory`. */
      evaluationCategory?: number;
      /** One of `EvaluationType`. */
      evaluationType?: number;
      evaluationName?: string;
      isContentSurvey?: boolean;
      /** A learner's own assessment of a skill, which `skill` names as JSON text. */
      isLxpGrowthClient?: boolean;
      skill?: string;
      /** It closes as soon as it is answered. */
      isSelfAssessmentForLXPGrowth?: boolean;
      /** How much of a journey is done. */
      userCompletion?: object;
      showHeader?: boolean;
      headerTitle?: string;
      /** Then the notice's data tell what to open, unless it has been answered since. */
      isFromNotification?: boolean;
      entityId?: number | string;
      eventData?: Record<string, any> | string;
      onClose?: () => void;
      onSurveyCompleted?: () => void;
      /** Gets the web app's own message. */
      onEvaluationCompleted?: (message: any) => void;
    };
  }
}

declare module '../../core/events/events' {
  interface Events {
    /** Something that waited for the user has been answered. */
    'peopleEvaluation:refresh': [];
    'standaloneSurvey:refresh': [];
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
    PEOPLE_EVALUATION_WEB_VIEW: {
      load: async () => (await import('./PeopleEvaluationWebView')).PeopleEvaluationWebView,
      header: evaluationHeader,
    },
    STANDALONE_SURVEY_LIST_VIEW: {
      header: stackHeader({ text: ({ peopleEvaluation }) => peopleEvaluation.standaloneSurveyList }),
    },
  },
  notificationHandlers,
};
