import type { NotificationEntity } from '../../models/NotificationEntity';
import { type RouteKey, RouteNames } from '../RouteNames';
import { type NotificationHandler, registry } from '../registry';
import type { ParamsOf } from '../routes';
import { PushNotificationsHelper } from './PushNotificationsHelper';

const keep = () => {};

/**
 * The handler of notifications that lead to one screen: `opensScreen('TEAM_VIEW', ({ eventData }) => …)`. What could
 * not be seen yet stays in the notification centre.
 */
export const opensScreen =
  <Key extends RouteKey>(
    route: Key,
    params?: (notification: NotificationEntity, navigation: any) => ParamsOf<Key>,
  ): NotificationHandler =>
  (notification, context, callback) =>
    PushNotificationsHelper.navigateToScreen(context, registry.isBuilt(route) ? callback : keep, {
      routeName: RouteNames[route],
      params: params?.(notification, context.navigation),
    });
