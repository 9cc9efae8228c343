export interface PushMessage {
  messageId: string;
  /** When the notification was shown, in milliseconds. A newer one on the same subject has the same id. */
  shownAt?: number;
  /** The visible part; missing in messages that carry data alone. */
  title?: string;
  body?: string;
  imageUrl?: string;
  data: Record<string, unknown>;
  /** True for a notification that the app displayed itself (`display`). */
  isLocal: boolean;
}

export interface PushNotice {
  /** A newer notification with the same id replaces the older one. */
  id: string;
  title: string;
  body: string;
  data?: Record<string, unknown>;
  imageUrl?: string;
}

export interface PushService {
  /** Makes the system ready to show notifications; on Android this names their channel. */
  start(channel: { id: string; name: string; description?: string }): Promise<void>;
  requestPermission(): Promise<boolean>;
  /** The device's address for the push service, or "" where there is none. */
  getToken(): Promise<string>;
  /** After this no message reaches the device until a token is asked for again. */
  deleteToken(): Promise<void>;
  /** Messages that arrive while the app is open. The system shows nothing for them; `display` does. */
  onMessage(listener: (message: PushMessage) => void): () => void;
  /** A notification that was tapped while the app was running. */
  onOpened(listener: (message: PushMessage) => void): () => void;
  /** The notification whose tap started the app, or null. */
  getLaunchMessage(): Promise<PushMessage | null>;
  display(notice: PushNotice): Promise<void>;
  /**
   * Removes the shown notifications for which `isMeant` is true. On Android, those that the system has shown
   * by itself say nothing of their message's data.
   */
  cancel(isMeant: (message: PushMessage) => boolean): Promise<void>;
  cancelAll(): Promise<void>;
  /** Removes the number that a message has put on an iPhone's icon. */
  clearBadge(): Promise<void>;
}
