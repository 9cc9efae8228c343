import { AppHelper } from '../../core/AppHelper';
import { push } from '../../platform/push';

const PUSH_TIMEOUT = 4000;

/** Stops push messages to this device. True even if that fails; "" when a host app owns the push token. */
export async function deleteFCMInstance(): Promise<true | ''> {
  if (AppHelper.isInAppIntegration()) return '';
  // Without a network, the push service may take minutes to fail.
  const pause = new Promise((resolve) => setTimeout(resolve, PUSH_TIMEOUT));
  await Promise.race([push.deleteToken(), pause]).catch(() => undefined);
  return true;
}
