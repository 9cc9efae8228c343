import { AppEvents } from '../../core/events/AppEvents';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { navigationRef } from '../../shell/navigation/navigationRef';
import { isOverActivity } from '../../shell/navigation/openActivities';
import { opensScreen } from '../../shell/notifications/opensScreen';
import { RouteNames } from '../../shell/RouteNames';
import type { NotificationHandler } from '../../shell/registry';

/** Refreshes the career path on the dashboard. A press in the list of notifications also leads there. */
const updateCareerNotifications: NotificationHandler = (_, { navigation }, callback) => {
  AppEvents.fire('refeshCareerProgression');
  callback();
  if (navigation === navigationRef) return;
  if (isOverActivity()) navigation.goBack();
  else navigateToScreen(navigation, RouteNames.HOME_VIEW);
};

/** These requests can only be answered in the web application, and this screen says so. */
const navigateToUpskillingRequest = opensScreen('VIEW_FEATURE_NOT_SUPPORTED');

export const notificationHandlers = {
  [notificationEventTypes.CAREER_REQUEST_APPROVED]: updateCareerNotifications,
  [notificationEventTypes.CAREER_REQUEST_REJECTED]: updateCareerNotifications,
  [notificationEventTypes.CAREER_UPSKILLING_REQUEST]: navigateToUpskillingRequest,
};
