import type { StackNavigationOptions } from '@react-navigation/stack';
import { type ReactElement, useState } from 'react';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ClearPage } from '../../ui/bottomPadding';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { useInsets } from '../../ui/useInsets';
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

interface PageProps {
  options: StackNavigationOptions;
  children: ReactElement;
}

/**
 * Android draws the app under the system's bar at the bottom, too. Below a header, pages end above that bar; the
 * others fill the screen and keep their controls clear of it.
 */
function AndroidPage({ options: { headerShown = true, headerTransparent }, children }: PageProps) {
  const { bottom } = useInsets();
  const isClear = headerShown && !headerTransparent;
  return (
    // Use a border: whatever floats over the end of the page would ignore padding.
    <ClearPage isClear={isClear} style={[styles.page, isClear && { borderBottomWidth: bottom }]}>
      {children}
    </ClearPage>
  );
}

/** A stack's `screenLayout` for phones. */
export const phoneLayout: typeof withAnnouncedTitle = ({ options, children }) =>
  withAnnouncedTitle({
    options,
    children: (
      <>
        <HeaderBar {...options} />
        {PlatformHelper.isAndroidApp() ? <AndroidPage options={options}>{children}</AndroidPage> : children}
      </>
    ),
  });

const styles = AppStyleSheet.create({
  page: { flex: 1, borderColor: CurrentTheme.Theme.WHITE },
});
