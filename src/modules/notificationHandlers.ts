import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { SNACKBAR_DURATION } from '../core/theme/constants';
import { ModuleTypes } from '../models/module/moduleTypes';
import { notificationEventTypes } from '../models/notificationEventTypes';
import { opensScreen } from '../shell/notifications/opensScreen';
import type { NotificationHandler } from '../shell/registry';
import { informOfModule } from './informOfModule';

const openMOOCModule = opensScreen('MODULE_DETAILS_VIEW', ({ entityId, eventData }) => ({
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

/** The learner was removed from the module, so there is only a message and nothing to open. */
const navigateToHomePage: NotificationHandler = ({ eventData }, _, callback) => {
  callback();
  const { alert } = CurrentLanguage.Language.notification;
  informOfModule(alert.moduleUnEnrolledMessage, eventData.moduleName, SNACKBAR_DURATION);
};

export const notificationHandlers = {
  [notificationEventTypes.MODULE_ASSIGNED]: navigateToModuleDetailView,
  [notificationEventTypes.MODULE_PUBLISHED]: navigateToModuleDetailView,
  [notificationEventTypes.MOOC_MODULE_ASSIGNED]: openMOOCModule,
  [notificationEventTypes.MODULE_UNENROLLED]: navigateToHomePage,
};
