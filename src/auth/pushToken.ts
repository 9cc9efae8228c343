import { AppHelper } from '../core/AppHelper';
import { describeFailure } from '../core/telemetry/describeFailure';
import { LogHelper } from '../core/telemetry/LogHelper';
import { deviceInfo } from '../platform/device';
import { push } from '../platform/push';
import { deleteFCMInstance } from '../shell/session/deleteFCMInstance';
import { inTurn } from './inTurn';

const PAUSE = 500;
/**
 * How long a sign-in waits for a push token, in milliseconds. Where a network blocks the push service, none
 * ever comes.
 */
const PATIENCE = 5000;

/** The push token of the last sign-in with a network. */
export let _FCMToken = '';

export function keepPushToken(token: string) {
  _FCMToken = token;
}

function logMissing(error: unknown, userName?: string | null) {
  void LogHelper.logInfo({
    logSender: 'FCM TOKEN ERROR',
    logText: JSON.stringify({ errorMessage: describeFailure(error).text }),
    userName,
  });
}

/**
 * Somebody was not let in, but the server may have linked the push token to them already. It is deleted before the
 * next sign-in asks for one: later, it would be the next person's.
 */
export const dropPushToken = () => void inTurn(deleteFCMInstance);

const pause = (duration: number) => new Promise((resolve) => setTimeout(resolve, duration));

async function askForToken(userName?: string | null): Promise<string> {
  const token = await push.getToken().catch((error) => {
    logMissing(error, userName);
    return '';
  });
  if (token || deviceInfo.isBrowser) return token;
  // A phone's push service may still be starting, so ask it once more.
  await pause(PAUSE);
  return push.getToken();
}

/** The device's address for push messages, or "" if there is none or the person allows no notifications. */
export async function getFCMToken(userName?: string | null): Promise<string> {
  if (AppHelper.isInAppIntegration()) return '';
  try {
    const token = await Promise.race([askForToken(userName), pause(PATIENCE).then(() => '')]);
    return token && (await push.requestPermission()) ? token : '';
  } catch {
    return '';
  }
}
