import { PlatformHelper } from '../../core/device/PlatformHelper';
import { getDeepLinkParamsFromUrl } from './getDeepLinkParamsFromUrl';
import { isAppLink, isShortLink } from './linkHosts';
import { MEETING_SESSION } from './webLinks';

/**
 * Whether the link is for a browser although Android would give it to this app, which has no screen for it. Only
 * the app can look up where a short link leads, or the link to a class's own meeting.
 */
export const isOwnPage = (link: string): boolean =>
  PlatformHelper.isAndroid() &&
  isAppLink(link) &&
  !isShortLink(link) &&
  !link.includes(MEETING_SESSION) &&
  Object.keys(getDeepLinkParamsFromUrl(link)).length === 0;
