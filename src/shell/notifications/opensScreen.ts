import type { AppNavigation } from '../../core/Navigation';
import type { NotificationEntity } from '../../models/NotificationEntity';
import { type RouteKey, RouteNames } from '../RouteNames';
import type { NotificationHandler } from '../registry';
import type { ParamsOf } from '../routes';
import { PushNotificationsHelper } from './PushNotificationsHelper';

/** A function's result may hold more than it has to: a misspelt field would go unnoticed. */
type Only<Allowed, Given> = Given & { [Field in Exclude<keyof Given, keyof Allowed>]: never };

/** The handler of notifications that lead to one screen: `opensScreen('TEAM_VIEW', ({ eventData }) => …)`. */
export const opensScreen =
  <Key extends RouteKey, Given extends ParamsOf<Key>>(
    route: Key,
    params?: (notification: NotificationEntity, navigation: AppNavigation) => Only<ParamsOf<Key>, Given>,
  ): NotificationHandler =>
  (notification, context, callback) =>
    PushNotificationsHelper.navigateToScreen(context, callback, {
      routeName: RouteNames[route],
      params: params?.(notification, context.navigation),
    });
