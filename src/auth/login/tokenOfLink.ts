import { AppHelper } from '../../core/AppHelper';
import { isWebLink } from '../../shell/links/webLinks';

/** The sign-in token of a link, such as "korval://auth/<token>?…"; "" if it has none. */
export function tokenOfLink(url: string): string {
  if (isWebLink(url)) return AppHelper.getAuthToken(url);
  const address = url.slice(url.lastIndexOf('://') + (url.includes('://') ? 3 : 1));
  return (address.split('auth/')[1] ?? '').split('?', 1)[0];
}
