import {
  BackgroundNotificationTaskResult,
  type NotificationTaskPayload,
  registerTaskAsync,
} from 'expo-notifications';
import { defineTask } from 'expo-task-manager';
import { AppState, Platform } from 'react-native';
import { firebaseMessages } from './firebaseMessages';
import type { PushMessage } from './pushTypes';

const TASK = 'korval-background-message';

/** Called with messages that an iPhone passes only to the background task, although the app is open. */
export const openAppListeners = new Set<(message: PushMessage) => void>();

/**
 * Handles messages that arrive while the app is not in front. The system may start the app's code just for
 * such a message, so call this while that code loads.
 */
export function onBackgroundMessage(listener: (message: PushMessage) => Promise<void>): void {
  defineTask<NotificationTaskPayload>(TASK, async ({ data }) => {
    // The system itself shows a message with a visible part.
    if ('actionIdentifier' in data || data.notification) return BackgroundNotificationTaskResult.NoData;
    // `dataString` repeats the "body", which may be a text that anybody wrote: it is never read as data.
    const { dataString, ...content } = data.data;
    const message = { messageId: '', data: content, isLocal: false };
    if (AppState.currentState === 'active') {
      if (Platform.OS === 'ios') for (const openAppListener of openAppListeners) openAppListener(message);
      return BackgroundNotificationTaskResult.NoData;
    }
    await listener(message);
    return BackgroundNotificationTaskResult.NewData;
  });
  registerTaskAsync(TASK).catch((error) => console.warn('No messages in the background:', error));
  firebaseMessages?.leaveBackgroundToApp().catch(() => undefined);
}
