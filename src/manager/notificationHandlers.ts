import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { notificationEventTypes } from '../models/notificationEventTypes';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { opensScreen } from '../shell/notifications/opensScreen';
import { RouteNames } from '../shell/RouteNames';
import type { NotificationHandler } from '../shell/registry';

const { ASSIGN_SURVEY, REMINDER_STANDALONE_SURVEY } = notificationEventTypes;

/** Done when the evaluation has been left. */
const navigateToPeopleEvaluationView: NotificationHandler = (notification, { navigation }, callback) => {
  const { entityId, eventType, eventData } = notification;
  const isSurvey = eventType === ASSIGN_SURVEY || eventType === REMINDER_STANDALONE_SURVEY;
  navigateToScreen(navigation, RouteNames.PEOPLE_EVALUATION_WEB_VIEW, {
    entityId,
    evaluationId: eventData.evaluationId,
    eventData,
    postMessageType: isSurvey ? 'survey-learner-response' : 'evaluation-data-response',
    isFromNotification: true,
    onClose: () => {
      navigation.goBack();
      callback();
    },
  });
};

const navigateToAssessmentEvaluation = opensScreen('PENDING_ASSESSMENT_FEEDBACKS', () => ({
  isHistory: false,
}));

const navigateToViewRequestStatus = opensScreen('APPROVAL_MODULE_LIST', ({ entityId, eventData }) => ({
  isLearner: true,
  defaultTabIndex: 0,
  filterEntityId: Number.parseInt(String(entityId || eventData.entityId), 10),
}));

const navigateToReporteeTree = opensScreen('MY_REPORTEE_WEB_VIEW', (_, navigation) => ({
  postMessageType: 'reportview-data-response',
  pageToLoad: 'coaching_tree',
  kpiConfiguration: { ...AppHelper.getAppUser().getKPIConfig() },
  isFromReporteeTree: true,
  headerTitle: CurrentLanguage.Language.myReportees.myCoachingCircle,
  onClose: () => navigation.goBack(),
}));

const navigateToCoachingList = opensScreen('COACHING_LIST_VIEW');

const navigateToOjtAttendScreen = opensScreen('OJT_TAB_VIEW', () => ({ isFromNotification: true }));

export const notificationHandlers = {
  [ASSIGN_SURVEY]: navigateToPeopleEvaluationView,
  [REMINDER_STANDALONE_SURVEY]: navigateToPeopleEvaluationView,
  [notificationEventTypes.PEOPLE_EVALUATION]: navigateToPeopleEvaluationView,
  [notificationEventTypes.ASSESSMENT_EVALUATION]: navigateToAssessmentEvaluation,
  [notificationEventTypes.APPROVAL_REQUEST_STATUS]: navigateToViewRequestStatus,
  [notificationEventTypes.COACHING_CIRCLE]: navigateToReporteeTree,
  [notificationEventTypes.COACHING_ASSIGNED]: navigateToCoachingList,
  [notificationEventTypes.OJT_ASSIGNED]: navigateToOjtAttendScreen,
};
