import { fireRefreshEvents } from '../core/events/refreshEvents';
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

/** Somebody else enrolled the learner, so lists that are open have to reload. */
const afterEnrolment =
  (open: NotificationHandler): NotificationHandler =>
  (...notice) => {
    fireRefreshEvents('enrolled');
    open(...notice);
  };

/** The learner was removed from the module, so there is only a message and nothing to open. */
const navigateToHomePage: NotificationHandler = ({ eventData }, _, callback) => {
  fireRefreshEvents('lostModule');
  callback();
  const { alert } = CurrentLanguage.Language.notification;
  informOfModule(alert.moduleUnEnrolledMessage, eventData.moduleName, SNACKBAR_DURATION);
};

export const notificationHandlers = {
  [notificationEventTypes.MODULE_ASSIGNED]: afterEnrolment(navigateToModuleDetailView),
  [notificationEventTypes.MODULE_PUBLISHED]: navigateToModuleDetailView,
  [notificationEventTypes.MOOC_MODULE_ASSIGNED]: afterEnrolment(openMOOCModule),
  [notificationEventTypes.MODULE_UNENROLLED]: navigateToHomePage,
};
