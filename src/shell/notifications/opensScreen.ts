import type { AppNavigation } from '../../core/Navigation';
import type { NotificationEntity } from '../../models/NotificationEntity';
import { type RouteKey, RouteNames } from '../RouteNames';
import type { NotificationHandler } from '../registry';
import type { ParamsOf } from '../routes';
import { PushNotificationsHelper } from './PushNotificationsHelper';

/** Rejects unknown fields, which TypeScript allows in a function's result: one may be misspelt. */
type Only<Allowed, Given> = Given & { [Field in Exclude<keyof Given, keyof Allowed>]: never };

/** Handles notifications that open one screen: `opensScreen('TEAM_VIEW', ({ eventData }) => …)`. */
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
