import type { Dispatch } from '@reduxjs/toolkit';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import { replaceCurrentScreenWithScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { logOutFromApp } from '../../shell/session/logOutFromApp';
import { logOut } from '../../shell/store/actions';

/** Logs out from the home screen. False, and a notice, when the user is still signed in. */
export async function proceedLogout(navigation: any, dispatch: Dispatch<any>): Promise<boolean> {
  try {
    await logOutFromApp();
  } catch {
    showSnackbar({
      text: CurrentLanguage.Language.drawer.cannotLogoutText,
      duration: SNACKBAR_DURATION,
      backgroundColor: CurrentTheme.Theme.ALERT,
    });
    return false;
  }
  replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, { isLogOutFromApp: true });
  dispatch(logOut());
  return true;
}
