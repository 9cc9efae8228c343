import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { httpClient } from '../../core/requests/httpClient';
import { ApiHelper } from '../links/ApiHelper';
import { isOwnLink, isShortLink, leadsTo } from '../links/linkHosts';
import { MEETING_SESSION } from '../links/webLinks';
import type { ScreenProperties } from '../navigation/ScreenPropertiesContext';
import { RouteNames } from '../RouteNames';
import type { ParamsOf } from '../routes';

type FirstKey = 'LOGIN_VIEW' | 'INTRO_SCREEN' | 'GUEST_USER_LIVE_MODULE_VIEW';
type FirstScreen = {
  [Key in FirstKey]: { name: (typeof RouteNames)[Key]; params?: ParamsOf<Key> };
}[FirstKey];

const TIMEOUT = 10_000;

export const isLiveLink = (link: string) => /^[a-z][\w+.-]*:\/\/live\//i.test(link);

const toLogin = (ssoUrl: string, useLoginCredentials?: boolean): FirstScreen => ({
  name: RouteNames.LOGIN_VIEW,
  params: { ssoUrl, ...(useLoginCredentials !== undefined && { useLoginCredentials }) },
});

/** One edition signs in with links to other hosts: their token becomes a sign-in link of its own. */
function asTokenLink(link: string): string {
  const { WEBURL } = AppSwitchDataHelper.getWhiteLabelAppConfig();
  if (!AppHelper.isHafirtProd() || !PlatformHelper.isiOS()) return link;
  if (isOwnLink(link) || leadsTo(link, WEBURL)) return link;
  return `hafirt://auth/${JSON.stringify({ token: link.split('?token=').at(-1) })}`;
}

async function followRedirect(link: string): Promise<FirstScreen> {
  const isShort = isShortLink(link);
  const hasNoToken = (url: string) => !isShort && !AppHelper.getAuthToken(url);
  const answer = await ApiHelper.getRedirectUrl(link);
  if (answer !== 'nil' && answer !== link) return toLogin(answer, hasNoToken(answer));
  try {
    const { url, headers } = await httpClient.request({
      url: link,
      timeout: TIMEOUT,
      isAnonymous: true,
    });
    const target = (isShort && headers.get('responseurl')) || url;
    return toLogin(target, hasNoToken(target));
  } catch {
    // No server answers at this address: the login screen shows its form.
  }
  return toLogin(link, true);
}

async function followLink(link: string): Promise<FirstScreen> {
  if (isLiveLink(link)) return { name: RouteNames.GUEST_USER_LIVE_MODULE_VIEW, params: { ssoUrl: link } };
  if (isOwnLink(link)) return followRedirect(link);
  return toLogin(link, link.includes(MEETING_SESSION) || undefined);
}

/** The screen after the splash screen: at the first start the edition's introduction, later the sign-in. */
export async function findFirstScreen({
  initialUrl,
  authToken,
  isFirstStart,
}: ScreenProperties & { isFirstStart: boolean }): Promise<FirstScreen> {
  const { SHOW_LOGIN_INTRO_SCREEN, LOGIN_INTRO_URLS } = AppSwitchDataHelper.getWhiteLabelAppConfig();
  if (isFirstStart && SHOW_LOGIN_INTRO_SCREEN && LOGIN_INTRO_URLS) {
    return { name: RouteNames.INTRO_SCREEN, params: { showLoginIntro: true } };
  }
  if (initialUrl) return followLink(asTokenLink(initialUrl));
  if (authToken) return followLink(authToken);
  return { name: RouteNames.LOGIN_VIEW };
}
