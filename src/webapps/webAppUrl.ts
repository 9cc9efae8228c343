import { AppHelper } from '../core/AppHelper';
import type { MicroServiceName } from '../core/services/MicroServiceUtil';

export interface WebAppAddress {
  /** The tenant's service that serves the web app. */
  service: MicroServiceName;
  /** Used in place of the service's own address. */
  address?: string;
  /** The page within the web app, with its own query behind "?". */
  route?: string;
  /** Adds the time to the address, so that no older version comes from a cache. */
  hasCacheBuster?: boolean;
}

/**
 * Where a web app is served, or "" when the tenant has none. The page at this address gets the access token,
 * so an address outside the organisation's servers counts as none.
 */
export function webAppUrl(
  { service, address, route, hasCacheBuster }: WebAppAddress,
  openedAt: number,
): string {
  const base = address || AppHelper.MicroServiceTypes[service];
  if (!AppHelper.isTrustedUrl(base)) return '';
  return `${base}${route ? `#/${route}` : ''}${hasCacheBuster ? `?v=${openedAt}` : ''}`;
}
