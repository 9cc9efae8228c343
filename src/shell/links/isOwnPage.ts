import { PlatformHelper } from '../../core/device/PlatformHelper';
import { openActivities } from '../navigation/openActivities';
import { canShow } from './DeepLinkHelper';
import { getDeepLinkParamsFromUrl } from './getDeepLinkParamsFromUrl';
import { isAppLink, isShortLink } from './linkHosts';
import { MEETING_SESSION } from './webLinks';

/**
 * Whether this app has to open the link. Only the app can look up where a short link leads, or the link to a
 * class's own meeting.
 */
const isForApp = (link: string) =>
  isShortLink(link) ||
  link.includes(MEETING_SESSION) ||
  Object.keys(getDeepLinkParamsFromUrl(link)).length > 0;

/** Whether the link names a page that only the platform's website has, such as the one for careers. */
export function isForWebsite(link: string): boolean {
  const params = getDeepLinkParamsFromUrl(link);
  return Object.keys(params).length > 0 && !canShow(params);
}

/** To follow a link, the app closes all screens. A class's own meeting has to open anyway. */
const wouldCloseActivity = (link: string) => openActivities().length > 0 && !link.includes(MEETING_SESSION);

/**
 * Whether a pressed link is for a browser although Android would give it to this app: there is no screen for it, or
 * it would close a quiz.
 */
export const isOwnPage = (link: string): boolean =>
  PlatformHelper.isAndroidApp() &&
  isAppLink(link) &&
  (!isForApp(link) || isForWebsite(link) || wouldCloseActivity(link));

/** Whether the link is for this app although iOS gives it to a browser, as it does with all that this app opens. */
export const isOwnScreen = (link: string): boolean =>
  PlatformHelper.isIosApp() && isAppLink(link) && isForApp(link) && !isForWebsite(link);
