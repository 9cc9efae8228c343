import { AppHelper } from '../core/AppHelper';
import { readNumeric, readRecord } from '../core/lib/readValues';
import { getJson } from '../core/requests/request';
import { notificationEventTypes } from './notificationEventTypes';
import type { ServerRecord } from './ServerRecord';

export type NotificationRecord = ServerRecord<
  NotificationEntity,
  { eventType: number | string; eventData: Record<string, any> | string }
>;

/** One row of the notification centre. */
export class NotificationEntity {
  static EventTypes = notificationEventTypes;

  notificationId: string;
  eventType: number;
  eventData: Record<string, any>;
  /** HTML */
  notificationText: string;
  isRead: boolean;
  entityId: number | string | undefined;
  updatedOn: string;
  actionUrl: string;
  /** JSON text of a conversation. */
  chatItemData: string;
  skillImageUrl: string;

  constructor(given?: NotificationRecord | null) {
    const record: NotificationRecord = given ?? {};
    this.notificationId = record.notificationId ?? '';
    this.eventType = Number.parseInt(String(record.eventType), 10);
    this.eventData = readRecord(record.eventData);
    this.notificationText = record.notificationText || '';
    this.isRead = record.isRead || false;
    this.entityId = record.entityId ?? undefined;
    this.updatedOn = record.updatedOn || '';
    this.actionUrl = record.actionUrl || '';
    this.chatItemData = record.chatItemData || '';
    this.skillImageUrl = record.skillImageUrl || '';
  }

  /**
   * Fetches the count for `callback`. Without a usable reply this is not called, and the caller keeps its old
   * count.
   */
  static async fetchNotificationCountAndUpdate({
    callback,
  }: {
    callback: (result: { notificationsCount: number }) => void;
  }): Promise<void> {
    const { NOTIFICATION } = AppHelper.MicroServiceTypes;
    let count: unknown;
    try {
      count = await getJson(AppHelper.getMicroServiceUrl(NOTIFICATION, 'currentuser/notifications/count'), {
        suppressEvents: true,
        failSilentlyOffline: true,
      });
    } catch {
      return;
    }
    const notificationsCount = readNumeric(count);
    if (typeof notificationsCount === 'number') callback({ notificationsCount });
  }
}
