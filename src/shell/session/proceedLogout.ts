import type { Dispatch } from '@reduxjs/toolkit';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { showFailure } from '../../core/showFailure';
import { loadedData } from '../../ui/lists/loadedData';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { RouteNames } from '../RouteNames';
import { logOut } from '../store/actions';
import { logOutFromApp } from './logOutFromApp';

/** Logs out and opens the login screen. If that fails, says so and returns false. */
export async function proceedLogout(navigation: Navigation, dispatch: Dispatch<any>): Promise<boolean> {
  try {
    await logOutFromApp();
  } catch {
    const { cannotLogoutText, logOutElsewhere } = CurrentLanguage.Language.drawer;
    showFailure(AppHelper.isInAppIntegration() ? logOutElsewhere : cannotLogoutText);
    return false;
  }
  replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, { isLogOutFromApp: true });
  dispatch(logOut());
  // Clears loaded data, so that the next person never sees replies that were meant for this one.
  await loadedData.forget();
  return true;
}
