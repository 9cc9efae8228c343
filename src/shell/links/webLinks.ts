import { originOf } from '../../core/session/trustedOrigins';
import { buildSettings } from '../../platform/buildSettings';
import { leadsTo } from './linkHosts';

/** A link to act on: a secure one, or one of the build's own server, which a local run reaches without. */
export const isWebLink = (link: string) =>
  link.startsWith('https://') ||
  (link.startsWith('http://') && originOf(link) === originOf(buildSettings.WEBURL));

export const isMeetingLink = (link: string) => leadsTo(link, buildSettings.MEETING_DOMAIN);
