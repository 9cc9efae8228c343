import { AppHelper } from '../../core/AppHelper';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { askOpenForms } from '../../ui/useLeaveQuestion';
import { askToChangeAccount } from '../links/askToChangeAccount';
import { resolveWebLink } from '../links/resolveLink';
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
  if (!(await askToChangeAccount())) return;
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

/** Acts on a link that arrives while somebody is signed in. */
export async function followAppLink(url: string, home: Home): Promise<void> {
  if (!isWebLink(url)) return;
  const target = await resolveWebLink(url).catch(() => undefined);
  if (target === null) return;
  // Whoever rather stays in a form has dropped the link.
  await new Promise<void>((goOn) => askOpenForms(goOn));
  if (target === undefined) home.openLogin({ ssoUrl: url, useLoginCredentials: true });
  else if (AppHelper.getAuthToken(target)) await signInAnew(url, home);
  else signInAgain(url, home);
}
