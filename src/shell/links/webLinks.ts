import { originOf } from '../../core/session/trustedOrigins';
import { buildSettings } from '../../platform/buildSettings';
import { leadsTo } from './linkHosts';

/** Only secure links are followed, and those to the build's own server, which has no https locally. */
export const isWebLink = (link: string) =>
  link.startsWith('https://') ||
  (link.startsWith('http://') && originOf(link) === originOf(buildSettings.WEBURL));

export const isMeetingLink = (link: string) => leadsTo(link, buildSettings.MEETING_DOMAIN);
