import { AppHelper } from '../../core/AppHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { ApiHelper } from '../links/ApiHelper';
import { isOwnLink, isShortLink } from '../links/linkHosts';
import { findFinalUrl, resolveShortLink } from '../links/resolveLink';
import { isWebLink } from '../links/webLinks';
import { logOutFromApp } from '../session/logOutFromApp';
import { appClose, logOut } from '../store/actions';

const PAUSE = 500;

interface Home {
  dispatch: (action: { type: string }) => unknown;
  openLogin: (params: object) => void;
}

/** A link with a sign-in token signs its person in, in place of the one who is here. */
async function signInAnew(link: string, { dispatch, openLogin }: Home) {
  try {
    await logOutFromApp();
  } catch {
    return;
  }
  dispatch(logOut());
  openLogin({ ssoUrl: link, useLoginCredentials: false });
}

/** Any other link goes through the login screen, which signs the same person in again and follows it. */
function signInAgain(link: string, { dispatch, openLogin }: Home) {
  if (ApplicationSettingsHelper.forceRelogin) dispatch(appClose());
  setTimeout(() => openLogin({ ssoUrl: link, useLoginCredentials: true, isAutoLogin: true }), PAUSE);
}

/** The address that a link stands for. Null: it leads nowhere. */
async function resolve(url: string): Promise<string | null> {
  if (isOwnLink(url)) {
    const redirect = await ApiHelper.getRedirectUrl(url);
    return redirect === 'nil' || redirect === url ? findFinalUrl(url) : redirect;
  }
  return isShortLink(url) ? resolveShortLink(url).catch(() => null) : url;
}

/** Acts on a link that arrives while somebody is signed in. */
export async function followAppLink(url: string, home: Home): Promise<void> {
  if (!isWebLink(url)) return;
  let target: string | null;
  try {
    target = await resolve(url);
  } catch {
    home.openLogin({ ssoUrl: url, useLoginCredentials: true });
    return;
  }
  if (target === null) return;
  if (AppHelper.getAuthToken(target)) await signInAnew(url, home);
  else signInAgain(url, home);
}
