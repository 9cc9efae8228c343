import { AppHelper } from '../core/AppHelper';
import type { MicroServiceName } from '../core/services/MicroServiceUtil';

export interface WebAppAddress {
  /** The tenant's service that serves the web app. */
  service: MicroServiceName;
  /** In place of the service's own. */
  address?: string;
  /** The page within the web app, with its own query behind "?". */
  route?: string;
  /** Lets no browser show an older version. */
  hasCacheBuster?: boolean;
}

/**
 * Where a web app is served, or "" when the tenant has none. The access token never goes into it, but is handed to
 * what is found there: an address that is none of the organisation's servers counts as none.
 */
export function webAppUrl(
  { service, address, route, hasCacheBuster }: WebAppAddress,
  openedAt: number,
): string {
  const base = address || AppHelper.MicroServiceTypes[service];
  if (!AppHelper.isTrustedUrl(base)) return '';
  return `${base}${route ? `#/${route}` : ''}${hasCacheBuster ? `?v=${openedAt}` : ''}`;
}
