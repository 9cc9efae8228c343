import type { Dispatch } from '@reduxjs/toolkit';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { showFailure } from '../../core/showFailure';
import { loadedData } from '../../ui/lists/loadedData';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { RouteNames } from '../RouteNames';
import { logOut } from '../store/actions';
import { logOutFromApp } from './logOutFromApp';

/** Logs out and leads to the login screen. False, and a notice, when the user is still signed in. */
export async function proceedLogout(navigation: Navigation, dispatch: Dispatch<any>): Promise<boolean> {
  try {
    await logOutFromApp();
  } catch {
    showFailure(CurrentLanguage.Language.drawer.cannotLogoutText);
    return false;
  }
  replaceCurrentScreenWithScreen(navigation, RouteNames.LOGIN_VIEW, { isLogOutFromApp: true });
  dispatch(logOut());
  // The next person must not get a reply that was meant for this one.
  await loadedData.forget();
  return true;
}
