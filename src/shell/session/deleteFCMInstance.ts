import { AppHelper } from '../../core/AppHelper';
import { push } from '../../platform/push';

const PUSH_TIMEOUT = 4000;

/** Stops push messages to this device. False if that fails; "" when a host app owns the push token. */
export async function deleteFCMInstance(): Promise<boolean | ''> {
  if (AppHelper.isInAppIntegration()) return '';
  // Without a network, the push service may take minutes to fail.
  const pause = new Promise<false>((resolve) => setTimeout(() => resolve(false), PUSH_TIMEOUT));
  const deleting = push.deleteToken().then(() => true);
  return Promise.race([deleting, pause]).catch(() => false);
}
