import type { StackNavigationOptions } from '@react-navigation/stack';
import { useState } from 'react';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { withAnnouncedTitle } from './withAnnouncedTitle';

/**
 * On iPhones, a screen with the common header asks for the status bar itself. The screen beneath may have
 * hidden it, or made its icons dark for a white page: a tapped notification opens a chat over anything.
 */
function HeaderBar({ header, headerShown }: StackNavigationOptions) {
  // Decided only once: a later request would overrule that of the screen's content.
  const [isNeeded] = useState(() => PlatformHelper.isIosApp() && headerShown !== false && !header);
  return isNeeded ? <StatusBarConfiguration /> : null;
}

/** A stack's `screenLayout` for phones. */
export const phoneLayout: typeof withAnnouncedTitle = ({ options, children }) =>
  withAnnouncedTitle({
    options,
    children: (
      <>
        <HeaderBar {...options} />
        {children}
      </>
    ),
  });
