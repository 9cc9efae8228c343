import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature, ScreenProps } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import type { EvaluationGroup } from './inbox/evaluationGroups';
import { notificationHandlers } from './notificationHandlers';
import type { PendingStandaloneSurveyListProps } from './surveys/PendingStandaloneSurveyList';

declare module '../../shell/routes' {
  interface Routes {
    ASSESSMENT_EVALUATION_TABVIEW: { assessment: { assessmentId: number }; title?: string };
    ASSESSMENT_FEEDBACK_WEBVIEW: {
      assessmentId: number;
      title?: string;
      /** Whose answers to grade, or to which question. */
      userDetails?: { userName: string; userId: number | string; profilePic: string };
      questionDetails?: { questionId?: number | string };
      /** The learners whom the web app offers beside this one. */
      allUsers?: object[];
    };
    ASSESSMENT_SCORESHEET: { assessmentId: number };
    FEEDBACK_VIEW: {
      /** The group that was tapped, and all of the inbox. */
      evaluation: EvaluationGroup;
      evaluationGroups: EvaluationGroup[];
    };
    PENDING_ASSESSMENT_FEEDBACKS: { isHistory?: boolean; title?: string };
    STANDALONE_SURVEY_LIST_VIEW: { isModuleSurvey?: boolean };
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
    'completedStandaloneSurvey:refresh': [];
    // Grades have changed; each list of assessments hears its own.
    'evaluations:refreshAssessments': [data: { value: boolean }];
    'evaluations:refreshAssessmentsTabView': [data: { value: boolean }];
    'evaluations:refreshAssessmentScoresheet': [data: { value: boolean }];
  }
}

/** The page says whether it needs a header. */
const evaluationHeader = (props: ScreenProps) => ({
  ...stackHeader({ titleParam: 'headerTitle' })(props),
  headerShown: props.route.params?.showHeader === true,
});

const loadInbox = async () => (await import('./inbox/PeopleEvaluationWidget')).PeopleEvaluationWidget;

declare module '../../shell/registry' {
  interface SharedViews {
    PendingStandaloneSurveyList: PendingStandaloneSurveyListProps;
  }
}

/** "Waiting for you": surveys, gradings and feedback in one inbox (a dashboard with `peopleEvaluations`). */
export const evaluations: Feature = {
  widgets: { peopleEvaluations: { load: loadInbox } },
  fullScreenWidgets: {
    [MaxedSingleWidgetViewKeys.PEOPLE_EVALUATION]: { load: loadInbox, props: { horizontal: false } },
  },
  screens: {
    ASSESSMENT_EVALUATION_TABVIEW: {
      isColumn: true,
      load: async () => (await import('./assessments/AssessmentFeedbackTabView')).AssessmentFeedbackTabView,
      header: sharedHeader,
    },
    ASSESSMENT_FEEDBACK_WEBVIEW: {
      load: async () => (await import('./assessments/AssessmentFeedbackWebView')).AssessmentFeedbackWebView,
      header: stackHeader({
        titleParam: 'title',
        text: ({ activity }) => activity.assignment.evaluate,
      }),
    },
    ASSESSMENT_SCORESHEET: {
      isColumn: true,
      load: async () => (await import('./assessments/AssessmentScoreSheetView')).AssessmentScoreSheetView,
      header: sharedHeader,
    },
    FEEDBACK_VIEW: {
      isColumn: true,
      load: async () => (await import('./feedback/FeedbackView')).FeedbackView,
      header: stackHeader({ text: ({ peopleEvaluation }) => peopleEvaluation.feedbackTitle }),
    },
    PENDING_ASSESSMENT_FEEDBACKS: {
      isColumn: true,
      load: async () => (await import('./assessments/PendingAssessmentFeedbacks')).PendingAssessmentFeedbacks,
      header: sharedHeader,
    },
    PEOPLE_EVALUATION_WEB_VIEW: {
      load: async () => (await import('./PeopleEvaluationWebView')).PeopleEvaluationWebView,
      header: evaluationHeader,
      getId: ({ params = {} }) => [params.evaluationId, params.evaluationRunId, params.entityId].join(),
    },
    STANDALONE_SURVEY_LIST_VIEW: {
      isColumn: true,
      load: async () => (await import('./surveys/StandaloneSurveyView')).StandaloneSurveyView,
      header: stackHeader({ text: ({ peopleEvaluation }) => peopleEvaluation.standaloneSurveyList }),
    },
  },
  views: {
    PendingStandaloneSurveyList: async () =>
      (await import('./surveys/PendingStandaloneSurveyList')).PendingStandaloneSurveyList,
  },
  notificationHandlers,
};
