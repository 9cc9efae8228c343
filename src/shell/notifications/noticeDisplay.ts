import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { readRecord } from '../../core/lib/readValues';
import { logFailure } from '../../models/logFailure';
import { buildSettings } from '../../platform/buildSettings';
import { type PushMessage, type PushNotice, push } from '../../platform/push';
import { PushNotificationsHelper } from './PushNotificationsHelper';
import { readNotification } from './readNotification';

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

/** A newer message about the same thing takes the place of the older one. */
function richNotice({ messageId, data }: PushMessage): PushNotice | null {
  const content = readRecord(data.custom_notification);
  if (Object.keys(content).length === 0) return null;
  // A message may start the app's code without the app, and so without its edition.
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

/** Shows a message whose title, text and picture are inside its data. Others the system has shown already. */
export async function dataMessageWithImages(message: PushMessage): Promise<void> {
  const notice = dataNotice(message);
  if (!notice) return;
  const isShown = display(notice);
  PushNotificationsHelper.checkNotificationTypeForLog(readNotification(message));
  await isShown;
}

/** The system shows nothing while the app is in front. */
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
