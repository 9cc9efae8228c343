import { AppEvents } from '../../core/events/AppEvents';
import { readRecord } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import type { AppNavigation } from '../../core/Navigation';
import { httpClient } from '../../core/requests/httpClient';
import { logFailure } from '../../models/logFailure';
import type { NotificationEntity } from '../../models/NotificationEntity';
import { notificationEventTypes } from '../../models/notificationEventTypes';
import { readNotification } from '../../models/readNotification';
import { buildSettings } from '../../platform/buildSettings';
import type { PushMessage } from '../../platform/push';
import { afterInteractions } from '../../ui/interactions';
import { onLaunchExternalURL } from '../links/onLaunchExternalURL';
import { navigateToScreen } from '../navigation/NavigationHelper';
import { navigationRef } from '../navigation/navigationRef';
import { registry } from '../registry';
import { inAppNotificationId } from './inAppNotificationId';
import { NotificationHelper } from './NotificationHelper';
import { fireNotificationChange } from './notificationChanges';

/** Opens what a notification is about. */
export const PushNotificationsHelper = {
  /** Follows a notification that somebody has tapped. */
  notify(message: PushMessage, { navigation = navigationRef }: { navigation?: AppNavigation } = {}): void {
    AppEvents.fire('liveClass:makeRoom');
    AppEvents.fire('screen:makeRoom');
    const notification = readNotification(message);
    const handlers = registry.notificationHandlers();
    const handler = handlers[String(message.data.source)] ?? handlers[notification.eventType];
    handler?.(notification, { navigation }, () => {
      const id = inAppNotificationId(notification);
      if (id) void PushNotificationsHelper.dismissNotification(id);
    });
    // Reload right after the handler has opened its screen: the lists beneath wait until they are shown
    // again, and the screen itself isn't listening yet; otherwise, it would load twice.
    afterInteractions(() => fireNotificationChange(notification));
  },

  /**
   * Opens a screen after the tap and the closing of other things have finished. It opens over all screens and
   * closes none; with `isBack`, the app goes back to the open screen and closes those above it.
   */
  navigateToScreen(
    { navigation }: { navigation: AppNavigation },
    callback: () => void,
    { routeName, params, isBack = false }: { routeName: string; params?: object; isBack?: boolean },
  ): void {
    afterInteractions(() => {
      AppEvents.fire('notice:followed', routeName);
      if (isBack) navigateToScreen(navigation, routeName, params);
      else navigation.navigate(routeName, params);
    });
    callback();
  },

  async dismissNotification(notificationId: string): Promise<void> {
    try {
      await NotificationHelper.dismissNotification(notificationId);
      AppEvents.fire('inappnotification:refresh');
    } catch (failure) {
      logFailure('PushNotificationsHelper', failure);
    }
  },

  /** Reports that an adoption notification was shown. */
  checkNotificationTypeForLog({ eventType, eventData }: Pick<NotificationEntity, 'eventType' | 'eventData'>) {
    if (eventType === notificationEventTypes.ADOPTION) {
      PushNotificationsHelper.logAdoptionLogger(eventData, 'view');
    }
  },

  logAdoptionLogger(eventData: unknown, event: 'view' | 'click' | 'login'): void {
    const details = readRecord(eventData);
    if (Object.keys(details).length === 0 || !buildSettings.ADOPTION_PIXEL_URL) return;
    const { viewSource, dbPointer, userId, nudgeId, region, identifier } = details;
    const query = Object.entries({
      'app-name': 'adoption',
      'view-source': viewSource,
      event,
      'db-pointer': dbPointer,
      'user-id': userId,
      'entity-id': nudgeId,
      region,
      ...(identifier && { identifier }),
    }).map(([key, value]) => `${key}=${urlPart(value ?? '')}`);
    const url = `${buildSettings.ADOPTION_PIXEL_URL}?${query.join('&')}`;
    httpClient.request({ url, cache: 'no-store' }).catch(() => undefined);
  },

  onLaunchExternalURL,
};
