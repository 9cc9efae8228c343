import { readRecord } from '../core/lib/readValues';
import type { PushMessage } from '../platform/push';
import { NotificationEntity } from './NotificationEntity';

/** Reads what a push message is about. Messages with pictures have this in `custom_notification`. */
export function readNotification({ data, body }: Pick<PushMessage, 'data' | 'body'>): NotificationEntity {
  const rich = readRecord(data.custom_notification);
  const details = readRecord(rich.my_custom_data ?? data.my_custom_data);
  return new NotificationEntity({ ...data, ...details, notificationText: body ?? String(data.body ?? '') });
}
