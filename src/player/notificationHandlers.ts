import { ActivityTypes } from '../core/activityTypes';
import { ModuleTypes } from '../models/module/moduleTypes';
import { notificationEventTypes } from '../models/notificationEventTypes';
import { opensScreen } from '../shell/notifications/opensScreen';
import { unlessInIt } from '../shell/notifications/unlessInIt';

const { ASSESSMENT_SCORECARD, ACTIVITY_LAUNCHED, MODULE_REMINDER } = notificationEventTypes;

const navigateToActivitiesView = opensScreen('ACTIVITIES_VIEW', ({ entityId, skillImageUrl }) => ({
  selectedModule: { moduleId: entityId!, moduleType: ModuleTypes.SELFPACED, moduleImageUrl: skillImageUrl },
}));

// Over all that is open, which may be another activity.
const openScoredAssignment = opensScreen(
  'REVAMP_ACTIVITY_VIEW',
  ({ eventData }) => ({ activity: { ...eventData, activityType: ActivityTypes.ASSIGNMENT } }),
  true,
);

const openActivity = opensScreen(
  'REVAMP_ACTIVITY_VIEW',
  ({ entityId, eventData }) => ({
    selectedModule: {
      topic: {
        topicItemObject: {
          name: eventData.activityName,
          activityId: Number(entityId),
          activityType: eventData.activityType,
        },
      },
    },
  }),
  true,
);

export const notificationHandlers = {
  [ASSESSMENT_SCORECARD]: openScoredAssignment,
  [ACTIVITY_LAUNCHED]: unlessInIt(openActivity, ({ displayedActivityId }) => displayedActivityId),
  [MODULE_REMINDER]: unlessInIt(navigateToActivitiesView, ({ moduleId }) => moduleId),
};
