import { navigationRef } from '../navigation/navigationRef';
import { RouteNames } from '../RouteNames';
import type { NotificationHandler } from '../registry';
import type { ParamsOf } from '../routes';

/**
 * For notices that may be about the activity in front. The way there would close it, or open it a second time, and
 * the copy below would later save its older answers over the newer ones.
 */
export const unlessInIt =
  (
    open: NotificationHandler,
    idOfOpen: (activity: ParamsOf<'REVAMP_ACTIVITY_VIEW'>) => unknown,
  ): NotificationHandler =>
  (notification, context, callback) => {
    const front = navigationRef.isReady() ? navigationRef.getCurrentRoute() : undefined;
    const id = front?.name === RouteNames.REVAMP_ACTIVITY_VIEW && idOfOpen(front.params ?? {});
    if (id && String(id) === String(notification.entityId)) callback();
    else open(notification, context, callback);
  };
