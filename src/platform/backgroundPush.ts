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

/** Hear what an iPhone gives to the background task alone, though the app is in front. */
export const openAppListeners = new Set<(message: PushMessage) => void>();

/** `dataString` is the message's "body": all of its data, or no more than a text to show. */
function readData({ dataString, ...data }: { dataString?: string; [key: string]: unknown }) {
  try {
    const whole = JSON.parse(dataString ?? '');
    return whole && typeof whole === 'object' ? (whole as Record<string, unknown>) : data;
  } catch {
    return data;
  }
}

/**
 * Hears messages that arrive while the app is not in front. The system may start the app's code for one of them
 * alone, so this is called while that code loads.
 */
export function onBackgroundMessage(listener: (message: PushMessage) => Promise<void>): void {
  defineTask<NotificationTaskPayload>(TASK, async ({ data }) => {
    // What has a visible part is shown by the system.
    if ('actionIdentifier' in data || data.notification) return BackgroundNotificationTaskResult.NoData;
    const message = { messageId: '', data: readData(data.data), isLocal: false };
    if (AppState.currentState === 'active') {
      if (Platform.OS === 'ios') for (const hear of openAppListeners) hear(message);
      return BackgroundNotificationTaskResult.NoData;
    }
    await listener(message);
    return BackgroundNotificationTaskResult.NewData;
  });
  registerTaskAsync(TASK).catch((error) => console.warn('No messages in the background:', error));
  firebaseMessages?.leaveBackgroundToApp().catch(() => undefined);
}
