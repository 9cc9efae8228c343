import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { opensScreen } from '../../shell/notifications/opensScreen';
import type { NotificationHandler } from '../../shell/registry';
import { informOfModule } from '../informOfModule';

const navigateToClassroomModule = opensScreen('CLASSROOM_MODULE_VIEW', ({ eventData }) => ({
  selectedModule: {
    moduleId: eventData.moduleId,
    skillId: eventData.skillId,
    moduleName: eventData.moduleName,
  },
}));

const navigateToSkillView = opensScreen('DETAILED_SKILL_VIEW', ({ eventData }) => ({
  skillId: eventData.skillId ?? -1,
}));

/** A learner whose place is not confirmed is led to the skill, to choose a batch there. */
const navigateByConfirmation: NotificationHandler = (notification, context, callback) => {
  const isConfirmed = String(notification.eventData.status).toLowerCase() === 'confirmed';
  (isConfirmed ? navigateToClassroomModule : navigateToSkillView)(notification, context, callback);
};

const informOfBatchDeletion: NotificationHandler = ({ eventData }) => {
  const { batchDeletedMessage } = CurrentLanguage.Language.notification;
  if (eventData.moduleName) informOfModule(batchDeletedMessage, eventData.moduleName, 'indefinite');
};

export const notificationHandlers = {
  [notificationEventTypes.CLASSROOM_INVITE]: navigateByConfirmation,
  [notificationEventTypes.CLASSROOM_BATCH_DETAIL_CHANGE]: navigateByConfirmation,
  [notificationEventTypes.CLASSROOM_ENROLLMENT_CHANGE]: navigateByConfirmation,
  [notificationEventTypes.CLASSROOM_BATCH_COMPLETION]: navigateToClassroomModule,
  [notificationEventTypes.CLASSROOM_BATCH_SPACE_AVAILABLE]: navigateToSkillView,
  [notificationEventTypes.CLASSROOM_BATCH_DELETION]: informOfBatchDeletion,
};
