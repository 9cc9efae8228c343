import { AppHelper } from '../../core/AppHelper';
import { buildSettings } from '../../platform/buildSettings';

function hostOf(address: string): string {
  try {
    return new URL(/^[a-z][\w+.-]*:\/\//i.test(address) ? address : `https://${address}`).hostname;
  } catch {
    return '';
  }
}

/** Whether a link leads to the domain or one of its subdomains, not just mentions it. */
export function leadsTo(link: string, domain: string | undefined): boolean {
  const [host, wanted] = [hostOf(link), hostOf(domain ?? '')];
  return wanted !== '' && (host === wanted || host.endsWith(`.${wanted}`));
}

export const isOwnLink = (link: string) =>
  AppHelper.getAppDomainUrls().some((domain: string) => leadsTo(link, domain));

/** Whether phones open the link in this app. They do so for the domains themselves, but not for subdomains. */
export const isAppLink = (link: string) =>
  /^https:/i.test(link) &&
  AppHelper.getAppDomainUrls().some((domain: string) => hostOf(domain) === hostOf(link));

/** Short links have a domain of their own, or a host of the platform with "lnk" in its name. */
export const isShortLink = (link: string) =>
  leadsTo(link, buildSettings.SHORT_LINK_DOMAIN) ||
  (hostOf(link).includes('lnk') && leadsTo(link, buildSettings.PLATFORM_DOMAIN));
