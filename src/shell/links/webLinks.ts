import { originOf } from '../../core/session/trustedOrigins';
import { buildSettings } from '../../platform/buildSettings';
import { leadsTo } from './linkHosts';

/** Only secure links are followed, and those to the build's own server, which has no https locally. */
export const isWebLink = (link: string) =>
  link.startsWith('https://') ||
  (link.startsWith('http://') && originOf(link) === originOf(buildSettings.WEBURL));

/** In the address of a class's own meeting. The session's id follows, and the home looks up where to meet. */
export const MEETING_SESSION = 'classroom/liveprovider/getmeetinglink/';

/** Sign-on pages that a link may open inside the app. */
export const webLoginOrigins = () =>
  buildSettings.WEB_LOGIN_ORIGINS.split(',')
    .map((address) => originOf(address.trim()))
    .filter((origin) => origin !== null);

export const isSignOnLink = (link: string) => webLoginOrigins().includes(originOf(link) ?? '');

export const isMeetingLink = (link: string) => leadsTo(link, buildSettings.MEETING_DOMAIN);
