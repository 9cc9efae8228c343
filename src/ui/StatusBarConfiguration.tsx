import { useEffect, useState } from 'react';
import { StatusBar } from 'react-native';
import { AppHelper } from '../core/AppHelper';
import { ANDROIDVERSION, PlatformHelper } from '../core/device/PlatformHelper';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { statusBarColor } from '../core/theme/CommonStyles';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { type StatusBarBackground, statusBarBackgrounds } from './statusBarBackgrounds';

export const BarStyle = { LIGHT: 'light-content', DARK: 'dark-content' } as const;
export type BarStyle = (typeof BarStyle)[keyof typeof BarStyle];

const screenStyles: Partial<Record<string, StatusBarBackground['style']>> = {
  [BarStyle.LIGHT]: 'light',
  [BarStyle.DARK]: 'dark',
};

export interface StatusBarConfigurationProps {
  androidBgColor?: string;
  /** Without it, the organisation's own style applies. */
  barStyle?: BarStyle | '';
  /**
   * The page is light up to its top edge. iPhones draw dark icons on it; Android has a background of its own
   * there and keeps `barStyle`.
   */
  isOnLight?: boolean;
  hide?: boolean;
  /** The screen is drawn under the bar. */
  translucent?: boolean;
  animation?: boolean;
  /** These two have no effect. */
  lightiOSColoredIcons?: boolean;
  lightAndroidColoredIcons?: boolean;
}

function groundOf({ translucent, androidBgColor }: StatusBarConfigurationProps): string {
  const { Theme } = CurrentTheme;
  if (translucent) return Theme.TRANSPARENT;
  const isOld = PlatformHelper.isAndroid() && Number(PlatformHelper.version) <= ANDROIDVERSION.LOLLIPOP_1;
  return isOld ? Theme.NEUTRALCOLOR : (androidBgColor ?? statusBarColor);
}

/** Sets the system's status bar for as long as the screen that draws it is mounted. */
export function StatusBarConfiguration(props: StatusBarConfigurationProps) {
  const isLeftAlone = AppHelper.isGepleirt();
  const color = groundOf(props);
  const ownStyle = props.isOnLight && PlatformHelper.isiOS() ? BarStyle.DARK : props.barStyle;
  const barStyle = ownStyle || (ApplicationSettingsHelper.statusBarTheme as BarStyle);
  const isHidden = (PlatformHelper.isiOS() && AppHelper.isInAppIntegration()) || (props.hide ?? false);
  const [screen] = useState(() => Symbol());
  useEffect(() => {
    if (isLeftAlone) return;
    const own = { screen, color, style: screenStyles[barStyle] ?? 'auto', isHidden };
    const all = statusBarBackgrounds.get();
    const isNew = !all.some((other) => other.screen === screen);
    statusBarBackgrounds.set(
      isNew ? [...all, own] : all.map((other) => (other.screen === screen ? own : other)),
    );
  }, [screen, color, barStyle, isHidden, isLeftAlone]);
  useEffect(
    () => () =>
      statusBarBackgrounds.set(statusBarBackgrounds.get().filter((other) => other.screen !== screen)),
    [screen],
  );

  if (isLeftAlone) return null;
  return <StatusBar barStyle={barStyle} hidden={isHidden} animated={props.animation ?? true} />;
}

/** Only Android reports the height. */
StatusBarConfiguration.statusBarHeight = StatusBar.currentHeight ?? undefined;
