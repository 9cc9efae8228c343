import type { NavigationState, PartialState } from '@react-navigation/native';
import type { NotificationEntity } from '../../models/NotificationEntity';
import { navigationRef } from '../navigation/navigationRef';
import { RouteNames } from '../RouteNames';
import type { NotificationHandler } from '../registry';
import type { ParamsOf } from '../routes';
import { PushNotificationsHelper } from './PushNotificationsHelper';

type ActivityParams = ParamsOf<'REVAMP_ACTIVITY_VIEW'>;

/** The one opened last stands at the end. */
function openActivities(): ActivityParams[] {
  const found: ActivityParams[] = [];
  let state: NavigationState | PartialState<NavigationState> | undefined = navigationRef.isReady()
    ? navigationRef.getRootState()
    : undefined;
  while (state) {
    for (const { name, params = {} } of state.routes) {
      if (name === RouteNames.REVAMP_ACTIVITY_VIEW) found.push(params);
    }
    state = state.routes[state.index ?? 0].state;
  }
  return found;
}

/**
 * For notices that may be about an activity that is open. A second copy would leave the one below to save its older
 * answers over the newer ones, so they lead to the one that is there: what lies over it closes, but no other activity.
 */
export const unlessInIt =
  (
    open: NotificationHandler,
    isAbout: (notification: NotificationEntity, activity: ActivityParams) => boolean,
  ): NotificationHandler =>
  (notification, context, callback) => {
    const activities = openActivities();
    const params = activities.findLast((activity) => isAbout(notification, activity));
    if (!params) {
      open(notification, context, callback);
      return;
    }
    PushNotificationsHelper.navigateToScreen(context, callback, {
      routeName: RouteNames.REVAMP_ACTIVITY_VIEW,
      params,
      isBack: params === activities.at(-1),
    });
  };
