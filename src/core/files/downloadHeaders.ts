import { session } from '../session/session';

/**
 * Headers for downloads and uploads at addresses that the app or its server has just made. Only the servers
 * named at sign-in get the access token. Don't use them for an address from a record: whoever wrote it may
 * have chosen one that deletes something.
 */
export function downloadHeaders(url: string): Record<string, string> {
  const token = session.isTrustedUrl(url) ? session.retrieveUserToken() : '';
  return { 'User-Agent': 'KorvalApp', ...(token && { 'Access-Token': token }) };
}
