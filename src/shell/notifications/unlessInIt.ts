import type { NotificationEntity } from '../../models/NotificationEntity';
import { type ActivityParams, findWayBack } from '../navigation/openActivities';
import { RouteNames } from '../RouteNames';
import type { NotificationHandler } from '../registry';
import { PushNotificationsHelper } from './PushNotificationsHelper';

/** For notifications that can be about an open activity: they lead back to it instead of opening it twice. */
export const unlessInIt =
  (
    open: NotificationHandler,
    isAbout: (notification: NotificationEntity, activity: ActivityParams) => boolean,
  ): NotificationHandler =>
  (notification, context, callback) => {
    const way = findWayBack((activity) => isAbout(notification, activity));
    if (!way) open(notification, context, callback);
    else {
      PushNotificationsHelper.navigateToScreen(context, callback, {
        routeName: RouteNames.REVAMP_ACTIVITY_VIEW,
        ...way,
      });
    }
  };
