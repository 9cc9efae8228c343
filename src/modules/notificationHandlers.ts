import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { inOwnTerms } from '../core/languages/inOwnTerms';
import { showSnackbar } from '../core/notices';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../core/theme/constants';
import { ModuleTypes } from '../models/module/moduleTypes';
import { notificationEventTypes } from '../models/notificationEventTypes';
import { opensScreen } from '../shell/notifications/opensScreen';
import type { NotificationHandler } from '../shell/registry';

function inform(text: string, moduleName: string, duration: number | 'indefinite') {
  const { INFO, WHITE } = CurrentTheme.Theme;
  showSnackbar({
    text: inOwnTerms(text, { moduleName }),
    duration,
    backgroundColor: INFO,
    action: { text: CurrentLanguage.Language.common.okayText, textColor: WHITE },
  });
}

const navigateToMOOCModuleView = opensScreen('MODULE_DETAILS_VIEW', ({ entityId, eventData }) => ({
  moduleData: {
    moduleId: entityId,
    moduleType: ModuleTypes.MOOC,
    moduleName: eventData.moduleName,
    moocPartnerId: eventData.moocPartnerId,
  },
  isFromNotification: true,
}));

const openModuleDetails = opensScreen('MODULE_DETAILS_VIEW', ({ eventData }) => ({
  moduleData: eventData,
  isFromNotification: true,
}));
const navigateToModuleDetailView: NotificationHandler = (notification, context, callback) => {
  if (Object.keys(notification.eventData).length > 0) openModuleDetails(notification, context, callback);
};

/** There is nothing left to open. */
const navigateToHomePage: NotificationHandler = ({ eventData }, _, callback) => {
  callback();
  const { alert } = CurrentLanguage.Language.notification;
  inform(alert.moduleUnEnrolledMessage, eventData.moduleName, SNACKBAR_DURATION);
};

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

/** Who has no place in the batch yet chooses one from the skill. */
const navigateByConfirmation: NotificationHandler = (notification, context, callback) => {
  const isConfirmed = String(notification.eventData.status).toLowerCase() === 'confirmed';
  (isConfirmed ? navigateToClassroomModule : navigateToSkillView)(notification, context, callback);
};

const informOfBatchDeletion: NotificationHandler = ({ eventData }) => {
  const { batchDeletedMessage } = CurrentLanguage.Language.notification;
  if (eventData.moduleName) inform(batchDeletedMessage, eventData.moduleName, 'indefinite');
};

export const notificationHandlers = {
  [notificationEventTypes.MODULE_ASSIGNED]: navigateToModuleDetailView,
  [notificationEventTypes.MODULE_PUBLISHED]: navigateToModuleDetailView,
  [notificationEventTypes.MOOC_MODULE_ASSIGNED]: navigateToMOOCModuleView,
  [notificationEventTypes.MODULE_UNENROLLED]: navigateToHomePage,
  [notificationEventTypes.CLASSROOM_INVITE]: navigateByConfirmation,
  [notificationEventTypes.CLASSROOM_BATCH_DETAIL_CHANGE]: navigateByConfirmation,
  [notificationEventTypes.CLASSROOM_ENROLLMENT_CHANGE]: navigateByConfirmation,
  [notificationEventTypes.CLASSROOM_BATCH_COMPLETION]: navigateToClassroomModule,
  [notificationEventTypes.CLASSROOM_BATCH_SPACE_AVAILABLE]: navigateToSkillView,
  [notificationEventTypes.CLASSROOM_BATCH_DELETION]: informOfBatchDeletion,
};
