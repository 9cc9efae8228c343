import type { AppNavigation } from '../../core/Navigation';
import type { NotificationEntity } from '../../models/NotificationEntity';
import { type RouteKey, RouteNames } from '../RouteNames';
import type { NotificationHandler } from '../registry';
import type { ParamsOf } from '../routes';
import { PushNotificationsHelper } from './PushNotificationsHelper';

/** The handler of notifications that lead to one screen: `opensScreen('TEAM_VIEW', ({ eventData }) => …)`. */
export const opensScreen =
  <Key extends RouteKey>(
    route: Key,
    params?: (notification: NotificationEntity, navigation: AppNavigation) => ParamsOf<Key>,
  ): NotificationHandler =>
  (notification, context, callback) =>
    PushNotificationsHelper.navigateToScreen(context, callback, {
      routeName: RouteNames[route],
      params: params?.(notification, context.navigation),
    });
