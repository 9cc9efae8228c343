import { notificationEventTypes } from '../../models/notificationEventTypes';
import { navigateToModuleDetailsView } from '../../shell/navigation/NavigationHelper';
import type { NotificationHandler } from '../../shell/registry';

/** The notification stays: the class can be joined again. */
const navigateToLiveClassView: NotificationHandler = ({ entityId }, { navigation }) =>
  navigateToModuleDetailsView({
    moduleData: { moduleId: entityId },
    navigationProps: navigation,
    isFromNotification: true,
  });

export const notificationHandlers = {
  [notificationEventTypes.LIVE_CLASS_STARTED]: navigateToLiveClassView,
};
