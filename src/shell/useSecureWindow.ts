import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { toggleScreenshot } from '../core/permissions/toggleScreenshot';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import type { RouteName } from './RouteNames';

/**
 * Blocks or allows screenshots whenever this screen gets the focus, as the organisation has set it. Screens
 * without a setting change nothing.
 */
export function useSecureWindow(routeName: RouteName) {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const { locked, unlocked } = ApplicationSettingsHelper.listForScreenshots;
    if (locked.includes(routeName)) void toggleScreenshot(false);
    else if (unlocked.includes(routeName)) void toggleScreenshot(true);
  }, [routeName, isFocused]);
}
