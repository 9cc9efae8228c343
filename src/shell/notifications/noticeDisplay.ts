import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { readRecord } from '../../core/lib/readValues';
import { logFailure } from '../../models/logFailure';
import { readNotification } from '../../models/readNotification';
import { buildSettings } from '../../platform/buildSettings';
import { type PushMessage, type PushNotice, push } from '../../platform/push';
import { PushNotificationsHelper } from './PushNotificationsHelper';

const entities: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', '#39': "'" };
const decodeEntities = (text: unknown) =>
  String(text ?? '').replace(/&(amp|lt|gt|quot|#39);/g, (_, name) => entities[name]);

async function display(notice: PushNotice): Promise<void> {
  try {
    await push.display({ ...notice, id: notice.id || String(Date.now()) });
  } catch (failure) {
    logFailure('noticeDisplay', failure);
  }
}

/**
 * A notification with picture, from the message's data. Newer messages about the same thing get the same id,
 * so they replace the older ones.
 */
function richNotice({ messageId, data }: PushMessage): PushNotice | null {
  const content = readRecord(data.custom_notification);
  if (Object.keys(content).length === 0) return null;
  // In the background, a message can run this code alone: then only the build settings are known.
  const { APP_NAME, APP_ID } = { ...buildSettings, ...AppSwitchDataHelper.getWhiteLabelAppConfig() };
  const { entityId, eventType } = readNotification({ data });
  return {
    id: entityId && eventType ? [APP_ID, entityId, eventType].join('-') : messageId,
    title: content.title || APP_NAME,
    body: decodeEntities(content.body),
    data,
    imageUrl: content.bigPictureUrl || content.picture,
  };
}

function supportChatNotice({ data }: PushMessage): PushNotice | null {
  if (data.source !== 'freshchat_user') return null;
  const { conv_id, user_name, body } = data;
  return { id: String(conv_id ?? ''), title: String(user_name ?? ''), body: decodeEntities(body), data };
}

const dataNotice = (message: PushMessage) => richNotice(message) ?? supportChatNotice(message);

/** Shows a message whose title and text are in its data. The system has already shown all others. */
export async function dataMessageWithImages(message: PushMessage): Promise<void> {
  const notice = dataNotice(message);
  if (!notice) return;
  const isShown = display(notice);
  PushNotificationsHelper.checkNotificationTypeForLog(readNotification(message));
  await isShown;
}

/** Shows a message while the app is in front, because the system does not show it then. */
export async function showSystemNotificationWhenActive(message: PushMessage): Promise<void> {
  const { messageId, data } = message;
  if (!message.body && dataNotice(message)) return dataMessageWithImages(message);
  const body = message.body || data.body;
  if (!body) return;
  await display({
    id: messageId,
    title: String(message.title || data.title || 'Notification'),
    body: String(body),
    data,
    imageUrl: message.imageUrl || (data.imageUrl as string | undefined),
  });
}
