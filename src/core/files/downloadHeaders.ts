import { session } from '../session/session';

/** For a download or upload past the request object. The session goes only to the servers named at sign-in. */
export function downloadHeaders(url: string): Record<string, string> {
  const token = session.isTrustedUrl(url) ? session.retrieveUserToken() : '';
  return { 'User-Agent': 'KorvalApp', ...(token && { 'Access-Token': token }) };
}
