import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature, ScreenProps } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import type { EvaluationGroup } from './inbox/evaluationGroups';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    ASSESSMENT_EVALUATION_TABVIEW: { assessment: { assessmentId: number }; title?: string };
    ASSESSMENT_FEEDBACK_WEBVIEW: {
      assessmentId: number;
      title?: string;
      /** The learner whose answers to grade; with `questionDetails` instead, all answers to one question. */
      userDetails?: { userName: string; userId: number | string; profilePic: string };
      questionDetails?: { questionId?: number | string };
      /** Learners whom the evaluator can switch to inside the web app. */
      allUsers?: object[];
    };
    ASSESSMENT_SCORESHEET: { assessmentId: number };
    FEEDBACK_VIEW: {
      /** The inbox tile that was tapped; `evaluationGroups` has all of them. */
      evaluation: EvaluationGroup;
      evaluationGroups: EvaluationGroup[];
    };
    PENDING_ASSESSMENT_FEEDBACKS: { isHistory?: boolean; title?: string };
    STANDALONE_SURVEY_LIST_VIEW: { isModuleSurvey?: boolean };
    PEOPLE_EVALUATION_WEB_VIEW: {
      /** Whether the web app gets the data of a survey or of an evaluation. */
      postMessageType: 'survey-learner-response' | 'evaluation-data-response';
      evaluationId?: number | string;
      evaluationRunId?: number | string;
      /** One of `EvaluationCategory`. */
      evaluationCategory?: number;
      /** One of `EvaluationType`. */
      evaluationType?: number;
      evaluationName?: string;
      isContentSurvey?: boolean;
      /** True for a learner's own assessment of a skill; `skill` is that skill as JSON text. */
      isLxpGrowthClient?: boolean;
      skill?: string;
      /** True to close the screen as soon as the self-assessment is answered. */
      isSelfAssessmentForLXPGrowth?: boolean;
      /** How many evaluators there are, and how many of them have answered. */
      userCompletion?: object;
      showHeader?: boolean;
      headerTitle?: string;
      /** True to open what `eventData` is about, unless that has been answered since. */
      isFromNotification?: boolean;
      entityId?: number | string;
      eventData?: Record<string, any> | string;
      onClose?: () => void;
      onSurveyCompleted?: () => void;
      /** Called with the web app's message. */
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
    // Grades have changed. Each list of assessments listens to one of these events.
    'evaluations:refreshAssessments': [data: { value: boolean }];
    'evaluations:refreshAssessmentsTabView': [data: { value: boolean }];
    'evaluations:refreshAssessmentScoresheet': [data: { value: boolean }];
  }
}

/** Whoever opens the screen decides with `showHeader` whether it has a header. */
const evaluationHeader = (props: ScreenProps) => ({
  ...stackHeader({ titleParam: 'headerTitle' })(props),
  headerShown: props.route.params?.showHeader === true,
});

const loadInbox = async () => (await import('./inbox/PeopleEvaluationWidget')).PeopleEvaluationWidget;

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
  notificationHandlers,
};
