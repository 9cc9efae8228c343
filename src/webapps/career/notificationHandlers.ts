import { AppEvents } from '../../core/events/AppEvents';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { navigationRef } from '../../shell/navigation/navigationRef';
import { isOverActivity } from '../../shell/navigation/openActivities';
import { opensScreen } from '../../shell/notifications/opensScreen';
import { RouteNames } from '../../shell/RouteNames';
import type { NotificationHandler } from '../../shell/registry';

/** The dashboard shows how the career path stands; only the list of notifications leads there. */
const updateCareerNotifications: NotificationHandler = (_, { navigation }, callback) => {
  AppEvents.fire('refeshCareerProgression');
  callback();
  if (navigation === navigationRef) return;
  if (isOverActivity()) navigation.goBack();
  else navigateToScreen(navigation, RouteNames.HOME_VIEW);
};

/** Only the web application can answer these. */
const navigateToUpskillingRequest = opensScreen('VIEW_FEATURE_NOT_SUPPORTED');

export const notificationHandlers = {
  [notificationEventTypes.CAREER_REQUEST_APPROVED]: updateCareerNotifications,
  [notificationEventTypes.CAREER_REQUEST_REJECTED]: updateCareerNotifications,
  [notificationEventTypes.CAREER_UPSKILLING_REQUEST]: navigateToUpskillingRequest,
};
