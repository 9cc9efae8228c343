import { Utilities } from '../../core/utilities/Utilities';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';
import { PushNotificationsHelper } from '../../shell/notifications/PushNotificationsHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { NotificationHandler } from '../../shell/registry';

const { ASSIGN_SURVEY, REMINDER_STANDALONE_SURVEY } = notificationEventTypes;

/** Calls `callback` when the user has left the evaluation. */
const navigateToPeopleEvaluationView: NotificationHandler = (notification, context, callback) => {
  const { entityId, eventType, eventData } = notification;
  const isSurvey = eventType === ASSIGN_SURVEY || eventType === REMINDER_STANDALONE_SURVEY;
  PushNotificationsHelper.navigateToScreen(context, Utilities.emptyFn, {
    routeName: RouteNames.PEOPLE_EVALUATION_WEB_VIEW,
    params: {
      entityId,
      evaluationId: eventData.evaluationId,
      eventData,
      postMessageType: isSurvey ? 'survey-learner-response' : 'evaluation-data-response',
      isFromNotification: true,
      onClose: callback,
    },
  });
};

const navigateToAssessmentEvaluation = opensScreen('PENDING_ASSESSMENT_FEEDBACKS', () => ({
  isHistory: false,
}));

export const notificationHandlers = {
  [ASSIGN_SURVEY]: navigateToPeopleEvaluationView,
  [REMINDER_STANDALONE_SURVEY]: navigateToPeopleEvaluationView,
  [notificationEventTypes.PEOPLE_EVALUATION]: navigateToPeopleEvaluationView,
  [notificationEventTypes.ASSESSMENT_EVALUATION]: navigateToAssessmentEvaluation,
};
