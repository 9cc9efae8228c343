import { parseJson } from '../../core/lib/parseJson';
import type { OrganizationLogin } from '../types';
import { getLogoConfigRequest } from './getLogoConfigRequest';

/** Asks for the organisation at an address. If something else answers, rejects as if nothing had. */
export async function fetchOrganization(url: string): Promise<OrganizationLogin> {
  const organization = parseJson<OrganizationLogin | null>(await getLogoConfigRequest({ url }));
  // No JSON: a proxy may have answered in the service's place.
  if (organization === undefined) throw { status: 0 };
  if (!organization || typeof organization !== 'object') throw new Error('The answer is no organisation');
  return organization;
}
