import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { toggleScreenshot } from '../core/permissions/toggleScreenshot';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import type { RouteName } from './RouteNames';

/**
 * Blocks or allows screenshots as the organisation says for this screen, each time it gains the focus. What a
 * screen has set stays until another one sets it.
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
