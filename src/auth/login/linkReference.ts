import { isPasswordResetLink, PASSWORD_RESET } from '../../shell/links/urlRouteTypes';
import { withoutQuery } from '../../shell/links/withoutQuery';

const WELCOME = '/welcome/';

/** The part of a link for a new password that says whose password it is, and which link. */
export function linkReference(url: string): string {
  const part = isPasswordResetLink(url) ? PASSWORD_RESET : WELCOME;
  const link = withoutQuery(url);
  return link.includes(part) ? link.slice(link.lastIndexOf(part) + part.length) : link;
}
