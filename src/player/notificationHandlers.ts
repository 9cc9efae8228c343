import { ActivityTypes } from '../core/activityTypes';
import { ModuleTypes } from '../models/module/moduleTypes';
import { notificationEventTypes } from '../models/notificationEventTypes';
import { opensScreen } from '../shell/notifications/opensScreen';
import { unlessInIt } from '../shell/notifications/unlessInIt';
import { openedActivity } from './activity/openedActivity';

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

const isSame = (id: unknown, other: unknown) => Boolean(id) && String(id) === String(other);

export const notificationHandlers = {
  [ASSESSMENT_SCORECARD]: openScoredAssignment,
  [ACTIVITY_LAUNCHED]: unlessInIt(
    openActivity,
    ({ entityId }, activity) =>
      // Of an activity in several languages, the list has another id than the one that is open.
      isSame(entityId, activity.displayedActivityId) ||
      isSame(entityId, openedActivity(activity)?.activityId),
  ),
  [MODULE_REMINDER]: unlessInIt(navigateToActivitiesView, ({ entityId }, { moduleId }) =>
    isSame(entityId, moduleId),
  ),
};
