import { launchParam, onPageMessage } from './pageMessages';
import type { PushMessage, PushNotice, PushService } from './pushTypes';

export type { PushMessage, PushNotice, PushService } from './pushTypes';

const openedListeners = new Set<(message: PushMessage) => void>();
const shown = new Map<string, Notification>();

interface PostedMessage extends Partial<PushMessage> {
  type: string;
  /** "message" (arrived while the app is open) or "opened" (its notification was tapped). */
  event?: 'message' | 'opened';
}

const toMessage = ({ messageId, title, body, imageUrl, data }: Partial<PushMessage>): PushMessage => ({
  messageId: messageId ?? String(Date.now()),
  title,
  body,
  imageUrl,
  data: data ?? {},
  isLocal: false,
});

const onPosted = (event: PostedMessage['event'], listener: (message: PushMessage) => void) =>
  onPageMessage<PostedMessage>('korval:push', (posted) => {
    if ((posted.event ?? 'message') === event) listener(toMessage(posted));
  });

const nextClick = () =>
  new Promise((resolve) => window.addEventListener('click', resolve, { once: true, capture: true }));

function displayInBrowser({ id, title, body, data, imageUrl }: PushNotice): void {
  if (typeof Notification === 'undefined' || Notification.permission !== 'granted') return;
  const notice = new Notification(title, { body, tag: id, icon: imageUrl });
  notice.onclick = () => {
    window.focus();
    notice.close();
    for (const listener of [...openedListeners]) {
      listener({ messageId: id, title, body, data: data ?? {}, isLocal: true });
    }
  };
  shown.set(id, notice);
}

/**
 * No push service reaches a browser build. While run settings are allowed, pages of the same origin post
 * messages in its place ({ type: 'korval:push', event, title, body, data }), and "?push=<JSON>" in the
 * address bar is the one that started the app.
 */
export const push: PushService = {
  start: async () => undefined,
  requestPermission: async () => {
    if (typeof Notification === 'undefined') return false;
    // Firefox and Safari ask the user only during a press: wait for the next one.
    if (Notification.permission === 'default') await nextClick();
    return (await Notification.requestPermission()) === 'granted';
  },
  getToken: async () => '',
  deleteToken: async () => undefined,
  onMessage: (listener) => onPosted('message', listener),
  onOpened: (listener) => {
    openedListeners.add(listener);
    const end = onPosted('opened', listener);
    return () => {
      openedListeners.delete(listener);
      end();
    };
  },
  getLaunchMessage: async () => {
    try {
      const text = launchParam('push');
      return text ? toMessage(JSON.parse(text)) : null;
    } catch {
      return null;
    }
  },
  display: async (notice) => {
    try {
      displayInBrowser(notice);
    } catch {
      // Browsers on phones show notifications only from service workers.
    }
  },
  cancel: async () => undefined,
  cancelAll: async () => {
    for (const notice of shown.values()) notice.close();
    shown.clear();
  },
  clearBadge: async () => undefined,
};
