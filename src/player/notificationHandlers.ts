import { ActivityTypes } from '../core/activityTypes';
import { showAlert } from '../core/notices';
import { ModuleTypes } from '../models/module/moduleTypes';
import { notificationEventTypes } from '../models/notificationEventTypes';
import { opensScreen } from '../shell/notifications/opensScreen';
import type { NotificationHandler } from '../shell/registry';

const { ASSESSMENT_SCORECARD, ACTIVITY_LAUNCHED, MODULE_REMINDER } = notificationEventTypes;

const navigateToActivitiesView = opensScreen('ACTIVITIES_VIEW', ({ entityId, skillImageUrl }) => ({
  selectedModule: { moduleId: entityId, moduleType: ModuleTypes.SELFPACED, moduleImageUrl: skillImageUrl },
}));

const openScoredAssignment = opensScreen('REVAMP_ACTIVITY_VIEW', ({ eventData }, navigation) => ({
  activity: { ...eventData, activityType: ActivityTypes.ASSIGNMENT },
  onBack: () => navigation.goBack(),
}));

const openActivity = opensScreen('REVAMP_ACTIVITY_VIEW', ({ entityId, eventData }) => ({
  selectedModule: {
    topic: {
      topicItemObject: {
        name: eventData.activityName,
        activityId: Number(entityId),
        activityType: eventData.activityType,
      },
    },
  },
}));

const navigateToHomeActivityLaunchView: NotificationHandler = (notification, context, callback) => {
  const { eventType, eventData } = notification;
  if (eventData.activityType === ActivityTypes.FLASHCARD) {
    showAlert({
      title: 'Not supported',
      message: 'Flashcard Activity is not supported in App',
      buttons: [{ text: 'Okay' }],
      isCancelable: true,
    });
    return;
  }
  const open = eventType === ASSESSMENT_SCORECARD ? openScoredAssignment : openActivity;
  open(notification, context, callback);
};

export const notificationHandlers = {
  [ASSESSMENT_SCORECARD]: navigateToHomeActivityLaunchView,
  [ACTIVITY_LAUNCHED]: navigateToHomeActivityLaunchView,
  [MODULE_REMINDER]: navigateToActivitiesView,
};
