import { useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { SNACKBAR_DURATION } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { loadedData } from '../../ui/lists/loadedData';
import { replaceCurrentScreenWithScreen } from '../navigation/NavigationHelper';
import { RouteNames } from '../RouteNames';
import { logOutFromApp } from '../session/logOutFromApp';
import { logOut } from '../store/actions';

/** Logs the person out, on a press or on the event "user:logout", and leads to the login screen. */
export function useLogOut(rootNavigation: any) {
  const dispatch = useDispatch();
  const [isLoggingOut, setIsLoggingOut] = useState(false);
  const isRunning = useRef(false);

  const leave = async () => {
    if (isRunning.current) return;
    isRunning.current = true;
    setIsLoggingOut(true);
    try {
      await logOutFromApp();
    } catch {
      showSnackbar({
        text: CurrentLanguage.Language.drawer.cannotLogoutText,
        duration: SNACKBAR_DURATION,
        backgroundColor: CurrentTheme.Theme.ALERT,
      });
      isRunning.current = false;
      setIsLoggingOut(false);
      return;
    }
    replaceCurrentScreenWithScreen(rootNavigation, RouteNames.LOGIN_VIEW, { isLogOutFromApp: true });
    dispatch(logOut());
    // The next person must not get a reply that was meant for this one.
    await loadedData.forget();
  };
  useAppEvent('user:logout', leave);

  return { isLoggingOut, leave };
}
