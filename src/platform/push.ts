import { Platform } from 'react-native';
import { openAppListeners } from './backgroundPush';
import { download } from './downloads';
import { files } from './files';
import { firebaseMessages } from './firebaseMessages';
import { PermissionName, permissions } from './permissions';
import type { PushMessage, PushService } from './pushTypes';
import { randomUUID } from './random';

export type { PushMessage, PushNotice, PushService } from './pushTypes';

type Module = typeof import('expo-notifications');
type Notification = import('expo-notifications').Notification;

/** The first version that asks people whether an app may show notifications. */
const ANDROID_13 = 33;

let loading: Promise<Module> | undefined;
let channelId = 'default';
let launchNotice: string | undefined;

function load(): Promise<Module> {
  loading ??= import('expo-notifications').then((module) => {
    const launch = module.getLastNotificationResponse();
    launchNotice = launch ? keyOf(launch.notification) : undefined;
    module.setNotificationHandler({
      handleNotification: async ({ request }) => {
        const isOwn = !isRemote(request.trigger);
        return {
          shouldShowBanner: isOwn,
          shouldShowList: isOwn,
          shouldPlaySound: isOwn,
          shouldSetBadge: false,
        };
      },
    });
    return module;
  });
  return loading;
}

const keyOf = ({ date, request }: Notification) => `${request.identifier}@${date}`;

const isRemote = (trigger: Notification['request']['trigger']) =>
  trigger !== null && 'type' in trigger && trigger.type === 'push';

function toMessage({ date, request }: Notification): PushMessage {
  const { content, trigger, identifier } = request;
  const shown = { shownAt: date, title: content.title ?? undefined, body: content.body ?? undefined };
  if (!isRemote(trigger)) return { messageId: identifier, ...shown, data: content.data ?? {}, isLocal: true };
  const { remoteMessage, payload } = trigger as import('expo-notifications').PushNotificationTrigger;
  // If the message's "body" is JSON, the package gives it out as the data, though anybody may have written it.
  // Seen with expo-notifications 58.1.
  const ownData = 'dataString' in content ? {} : content.data;
  return {
    messageId: remoteMessage?.messageId ?? String(payload?.['gcm.message_id'] ?? identifier),
    ...shown,
    imageUrl: remoteMessage?.notification?.imageUrl ?? undefined,
    data: remoteMessage?.data ?? payload ?? ownData ?? {},
    isLocal: false,
  };
}

/** Adds a listener once the module has loaded. The returned function also works before that. */
function subscribe(add: (module: Module) => { remove(): void }): () => void {
  let isEnded = false;
  let subscription: { remove(): void } | undefined;
  load()
    .then((module) => {
      if (!isEnded) subscription = add(module);
    })
    .catch(() => undefined);
  return () => {
    isEnded = true;
    subscription?.remove();
  };
}

/** Milliseconds to wait for a notification's picture. In the background, phones soon stop the app again. */
const PICTURE_PATIENCE = 10_000;

/** Downloads a notification's picture, since notifications show only files. Undefined if that fails. */
async function fetchPicture(url: string): Promise<string | undefined> {
  const late = new AbortController();
  const timer = setTimeout(() => late.abort(), PICTURE_PATIENCE);
  try {
    const extension = url.match(/\.(png|jpe?g|gif)(?:\?|$)/i)?.[1] ?? 'jpg';
    const path = `${files.temporaryDirectory}/notice-${randomUUID()}.${extension}`;
    const result = await download({ url, path, signal: late.signal });
    return result.ok ? files.displayUrl(path) : undefined;
  } catch {
    return undefined;
  } finally {
    clearTimeout(timer);
  }
}

export const push: PushService = {
  start: async ({ id, name, description }) => {
    const module = await load();
    channelId = id;
    if (Platform.OS !== 'android') return;
    await module.setNotificationChannelAsync(id, {
      name,
      description,
      importance: module.AndroidImportance.HIGH,
      sound: 'default',
      enableVibrate: true,
    });
  },
  requestPermission: async () => {
    // The package would ask at once, and if another question is open, neither would ever be answered.
    if (Platform.OS === 'android' && Number(Platform.Version) >= ANDROID_13) {
      return (await permissions.request(PermissionName.NOTIFICATIONS)) === 'granted';
    }
    return (await (await load()).requestPermissionsAsync()).granted;
  },
  getToken: async () => {
    try {
      const { data } = await (await load()).getDevicePushTokenAsync();
      return (await firebaseMessages?.getToken()) ?? String(data);
    } catch {
      return '';
    }
  },
  deleteToken: async () => {
    // Start both together: Firebase may take minutes to fail, but an iPhone's messages should stop at once.
    const stopping = load().then((module) => module.unregisterForNotificationsAsync());
    await Promise.all([stopping, firebaseMessages?.deleteToken()]);
  },
  onMessage: (listener) => {
    openAppListeners.add(listener);
    const end = subscribe((module) =>
      module.addNotificationReceivedListener((notification) => {
        const message = toMessage(notification);
        if (!message.isLocal) listener(message);
      }),
    );
    return () => {
      openAppListeners.delete(listener);
      end();
    };
  },
  onOpened: (listener) =>
    subscribe((module) =>
      module.addNotificationResponseReceivedListener(({ notification }) => {
        // Skip the tap that started the app: `getLaunchMessage` already reports it.
        if (keyOf(notification) !== launchNotice) listener(toMessage(notification));
      }),
    ),
  getLaunchMessage: async () => {
    const response = (await load()).getLastNotificationResponse();
    return response ? toMessage(response.notification) : null;
  },
  display: async ({ id, title, body, data, imageUrl }) => {
    const image = imageUrl ? await fetchPicture(imageUrl) : undefined;
    await (await load()).scheduleNotificationAsync({
      identifier: id,
      content: { title, body, data, image, sound: 'default', priority: 'high' },
      trigger: Platform.OS === 'android' ? { channelId } : null,
    });
  },
  cancel: async (isMeant) => {
    const module = await load();
    const shown = await module.getPresentedNotificationsAsync();
    const meant = shown.filter((notification) => isMeant(toMessage(notification)));
    await Promise.all(meant.map(({ request }) => module.dismissNotificationAsync(request.identifier)));
  },
  cancelAll: async () => {
    await (await load()).dismissAllNotificationsAsync();
    await push.clearBadge();
  },
  clearBadge: async () => {
    // On Android, this would remove all notifications.
    if (Platform.OS === 'ios') await (await load()).setBadgeCountAsync(0);
  },
};
