import { ActivityTypes } from '../core/activityTypes';
import { isSameId } from '../core/lib/isSameId';
import { ModuleTypes } from '../models/module/moduleTypes';
import { notificationEventTypes } from '../models/notificationEventTypes';
import { opensScreen } from '../shell/notifications/opensScreen';
import { unlessInIt } from '../shell/notifications/unlessInIt';
import { isActivity } from './activity/openedActivity';

const { ASSESSMENT_SCORECARD, ACTIVITY_LAUNCHED, MODULE_REMINDER } = notificationEventTypes;

const navigateToActivitiesView = opensScreen('ACTIVITIES_VIEW', ({ entityId, skillImageUrl }) => ({
  selectedModule: { moduleId: entityId!, moduleType: ModuleTypes.SELFPACED, moduleImageUrl: skillImageUrl },
}));

const openScoredAssignment = opensScreen('REVAMP_ACTIVITY_VIEW', ({ eventData }) => ({
  activity: { ...eventData, activityType: ActivityTypes.ASSIGNMENT },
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

export const notificationHandlers = {
  [ASSESSMENT_SCORECARD]: unlessInIt(openScoredAssignment, ({ eventData }, activity) =>
    isActivity(eventData.activityId, activity),
  ),
  [ACTIVITY_LAUNCHED]: unlessInIt(openActivity, ({ entityId }, activity) => isActivity(entityId, activity)),
  [MODULE_REMINDER]: unlessInIt(navigateToActivitiesView, ({ entityId }, { moduleId }) =>
    isSameId(entityId, moduleId),
  ),
};
