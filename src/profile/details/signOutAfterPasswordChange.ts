import type { Dispatch } from '@reduxjs/toolkit';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { showFailure } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { replaceCurrentScreenWithScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { logOutFromApp } from '../../shell/session/logOutFromApp';
import { logOut } from '../../shell/store/actions';
import { loadedData } from '../../ui/lists/loadedData';

/** The server has ended the session, so the login screen opens even if signing out fails. */
export async function signOutAfterPasswordChange(navigation: Navigation, dispatch: Dispatch<any>) {
  const hasEnded = await logOutFromApp(true).catch(() => false);
  if (hasEnded) dispatch(logOut());
  replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, { isAutoLogin: false });
  const { drawer, login } = CurrentLanguage.Language;
  // Within a host app, nobody can be signed out: the login screen lets them in again, or says why it can't.
  if (hasEnded || AppHelper.isInAppIntegration()) {
    // Learners didn't ask to be signed out, so tell them why.
    showSnackbar({ text: login.passwordUpdatedMessage, backgroundColor: CurrentTheme.Theme.SUCCESS });
  } else showFailure(drawer.cannotLogoutText);
  await loadedData.forget();
}
