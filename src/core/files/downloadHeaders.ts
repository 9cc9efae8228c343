import { session } from '../session/session';

/** Headers for downloads and uploads. Only the servers named at sign-in get the access token. */
export function downloadHeaders(url: string): Record<string, string> {
  const token = session.isTrustedUrl(url) ? session.retrieveUserToken() : '';
  return { 'User-Agent': 'KorvalApp', ...(token && { 'Access-Token': token }) };
}
