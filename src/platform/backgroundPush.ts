import {
  BackgroundNotificationTaskResult,
  type NotificationTaskPayload,
  registerTaskAsync,
} from 'expo-notifications';
import { defineTask } from 'expo-task-manager';
import { AppState } from 'react-native';
import type { PushMessage } from './pushTypes';

const TASK = 'korval-background-message';

function readData({ dataString, ...data }: { dataString?: string; [key: string]: unknown }) {
  try {
    return dataString ? (JSON.parse(dataString) as Record<string, unknown>) : data;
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
    const isTap = 'actionIdentifier' in data;
    if (isTap || AppState.currentState === 'active') return BackgroundNotificationTaskResult.NoData;
    await listener({ messageId: '', data: readData(data.data), isLocal: false });
    return BackgroundNotificationTaskResult.NewData;
  });
  registerTaskAsync(TASK).catch(() => undefined);
}
