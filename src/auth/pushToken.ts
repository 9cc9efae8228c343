import { AppHelper } from '../core/AppHelper';
import { LogHelper } from '../core/telemetry/LogHelper';
import { deviceInfo } from '../platform/device';
import { push } from '../platform/push';

const PAUSE = 500;

/** The push token of the last sign-in with a network. */
export let _FCMToken = '';

export function keepPushToken(token: string) {
  _FCMToken = token;
}

function logMissing(error: unknown, userName?: string | null) {
  const errorMessage = (error as Error)?.message ?? String(error);
  void LogHelper.logInfo({
    logSender: 'FCM TOKEN ERROR',
    logText: JSON.stringify({ errorMessage }),
    userName,
  });
}

/** The device's address for push messages, or "" where there is none or people want none. */
export async function getFCMToken(userName?: string | null): Promise<string> {
  if (AppHelper.isInAppIntegration()) return '';
  try {
    let token = await push.getToken().catch((error) => {
      logMissing(error, userName);
      return '';
    });
    // A push service may still be starting; a browser has none that could.
    if (!token && !deviceInfo.isBrowser) {
      await new Promise((resolve) => setTimeout(resolve, PAUSE));
      token = await push.getToken();
    }
    return token && (await push.requestPermission()) ? token : '';
  } catch {
    return '';
  }
}
