import { AppHelper } from '../../core/AppHelper';

const MARK = '?q=';
const PAGE = 'joinsession';

/** Splits a link to a class into the text that names the session, and the address of the whiteboard. */
export function readSessionLink(link: string) {
  const [address, sessionInfo = ''] = link.split(MARK);
  return { sessionInfo, whiteBoardUrl: address.replace(PAGE, 'livesessionmobile') };
}

export const sessionLink = (liveWebUrl: string, sessionInfo: string) =>
  `${liveWebUrl}${PAGE}.html${MARK}${sessionInfo}`;

/** The address of the class to which somebody is invited; "" when the link names none. */
export function linkOfInvitation(invitation: string): string {
  const { sessionInfo } = readSessionLink(invitation);
  const liveWebUrl = AppHelper.getPelisandWebUrl();
  return sessionInfo && liveWebUrl ? sessionLink(liveWebUrl, sessionInfo) : '';
}
