import { readRecord } from '../../core/lib/readValues';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { notificationEventTypes } from '../../models/notificationEventTypes';

const KEY = StorageHelper.keys.keyLastInitialNotificationData;

/** What the pop-up of a notification shows. */
export interface NotificationNotice {
  title?: string;
  mappedOn?: string;
  /** The notification no longer leads anywhere. */
  isInvalid?: boolean;
  isFromStorage?: boolean;
}

/** The notification that started the app, if it is one that a pop-up shows. */
export async function readLaunchNotification(): Promise<NotificationNotice | null> {
  const record = await StorageHelper.getItemOrNull(KEY);
  // The same key can also hold a screen that is to be opened.
  if (!record || record.isQuitStateNavigation) return null;
  if (Number.parseInt(record.eventType, 10) !== notificationEventTypes.VIEW_ENROLLED_REPORTEES) return null;
  const { eventData, title } = record;
  // Imported on demand: the HTML reader is large, and most starts need none.
  const { htmlToText } = await import('../../ui/html/htmlToText');
  return { ...readRecord(eventData), title: htmlToText(String(title ?? '')), isFromStorage: true };
}

export const forgetLaunchNotification = () => void StorageHelper.deleteItem(KEY);
