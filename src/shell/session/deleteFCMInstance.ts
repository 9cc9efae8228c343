import { AppHelper } from '../../core/AppHelper';
import { push } from '../../platform/push';

const PUSH_TIMEOUT = 4000;

/** True once no message reaches this device any more, or cannot be kept from it; "" where a host app owns the token. */
export async function deleteFCMInstance(): Promise<true | ''> {
  if (AppHelper.isInAppIntegration()) return '';
  // Without a network the push service may take minutes to give up.
  const pause = new Promise((resolve) => setTimeout(resolve, PUSH_TIMEOUT));
  await Promise.race([push.deleteToken(), pause]).catch(() => undefined);
  return true;
}
