import { AppHelper } from '../core/AppHelper';
import { deviceInfo } from '../platform/device';

/**
 * Whether a browser has to open the page in a window of its own: many sites refuse to be shown in a frame,
 * and the app can't tell.
 */
export const isOtherSite = (url: string): boolean =>
  deviceInfo.isBrowser && /^https?:/i.test(url) && !AppHelper.isTrustedUrl(url);
