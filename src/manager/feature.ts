import { AppHelper } from '../core/AppHelper';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { deepLinkBack, screenBack } from '../shell/navigation/headers/backRules';
import { sharedHeader } from '../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../shell/navigation/headers/stackHeader';
import { idByKey } from '../shell/navigation/idByKey';
import type { Feature, ScreenProps } from '../shell/registry';
import { enrolmentHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';

/** The page says whether it needs a header. */
const evaluationHeader = (props: ScreenProps) => ({
  ...stackHeader({ titleParam: 'headerTitle' })(props),
  headerShown: props.route.params?.showHeader === true,
});

export const manager: Feature = {
  screens: {
    // Reportees and analytics
    ENROLL_REPORTEES_TO_MODULE: { header: enrolmentHeader },
    JOURNEY_ANALYTICS_LEARNER_PROGRESS_VIEW: { header: stackHeader({ titleParam: 'title' }) },
    LAPSE_HISTORY: { header: stackHeader({ text: () => 'Defect History' }) },
    MY_PEOPLE_ANALYTICS_VIEW: { header: sharedHeader },
    MY_REPORTEES_VIEW: {
      secureAs: 'MY_REPORTEES_VIEW',
      header: stackHeader({ text: () => 'All Reportees', back: deepLinkBack }),
    },
    MY_REPORTEE_WEB_VIEW: {
      header: stackHeader({ titleParam: 'headerTitle', back: screenBack('onGoBack') }),
    },
    REPORTEE_ANALYITCS_VIEW: { header: sharedHeader, getId: idByKey },
    REPORTEE_AVERAGE_COMPLETION_VIEW: { header: sharedHeader },
    REPORTEE_MODULE_DETAILS_VIEW: { header: sharedHeader },
    REPORTEE_MODULE_LEARNERS_VIEW: { header: sharedHeader },
    REPORTEE_PARTICIPATION_VIEW: { header: sharedHeader },
    // Coaching
    COACHING_CREATION_VIEW: {
      header: stackHeader({ text: ({ coach }) => coach.performanceCoaching, back: screenBack('handleBack') }),
    },
    COACHING_DETAILS_VIEW: { header: { headerShown: false } },
    COACHING_HISTORY_VIEW: { header: stackHeader({ text: ({ coach }) => coach.coachingHistory }) },
    COACHING_LIST_VIEW: { header: { headerShown: false } },
    METRICS_VIEW: { header: stackHeader({ titleParam: 'headerTitle', text: ({ metrics }) => metrics.kpi }) },
    MODULE_SELECTION_SCREEN: { header: sharedHeader },
    PREVIEW_OR_ADD_SELECTED_MODULES_VIEW: { header: sharedHeader },
    // Evaluations, surveys and approvals
    APPROVAL_MODULE_LIST: {
      header: stackHeader({ text: ({ module }) => module.approvalWorkflow, isLarge: true }),
    },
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
    // On-the-job training
    OJT_HISTORY: { header: sharedHeader },
    OJT_MENTOR_COMPLETED_VIEW: { header: { headerShown: false } },
    OJT_OTP_VIEW: { secureAs: 'OTP_VIEW', header: stackHeader({ titleParam: 'headerTitle' }) },
    OJT_TAB_VIEW: { header: sharedHeader },
    OJT_WEB_VIEW: { header: stackHeader({ titleParam: 'headerTitle', back: screenBack('backPress') }) },
    OTP_VERIFICATION_SUCCESS_VIEW: { header: { headerShown: false } },
  },
  drawerEntries: [
    {
      key: 'managerAnalytics',
      order: 30,
      menu: 'dashboard',
      title: ({ drawer }) => drawer.peopleAnalyticsTitle,
      isVisible: () => AppHelper.getAppUser().toDisplayOrgAnalytics(),
      path: ['MY_PEOPLE_ANALYTICS_VIEW'],
    },
    {
      key: 'requestsToApprove',
      order: 40,
      menu: 'dashboard',
      title: ({ peopleEvaluation }) => peopleEvaluation.requestsToApprove,
      isVisible: () => ApplicationSettingsHelper.isApprovalWorkflowEnabled,
      path: ['APPROVAL_MODULE_LIST'],
    },
    {
      key: 'approvalRequests',
      order: 50,
      menu: 'dashboard',
      title: ({ peopleEvaluation }) => peopleEvaluation.learningRequests,
      isVisible: () => ApplicationSettingsHelper.isApprovalWorkflowEnabled,
      path: ['APPROVAL_MODULE_LIST'],
      params: { isLearner: true },
    },
    {
      key: 'Defect',
      order: 80,
      menu: 'dashboard',
      title: ({ drawer }) => drawer.defectHistory,
      isVisible: () => AppHelper.isHeilaind(),
      path: ['LAPSE_HISTORY'],
    },
  ],
  notificationHandlers,
};
