import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { BarStyle, type StatusBarConfigurationProps } from '../../ui/StatusBarConfiguration';
import { hasOwnLogo } from '../editions/hasOwnLogo';

const MAX_LOGO_WIDTH = 190;

/**
 * Whether the login page has the newer look, with the logo in a circle over a curved panel. Forms that draw a
 * logo themselves have the older one.
 */
export const isNewLoginPage = () => !hasOwnLogo();

export const circleDimension = ({ width, height }: { width: number; height: number }) =>
  Math.floor(Math.min(width / 2, height / 4, MAX_LOGO_WIDTH));

/** The logo of the organisation whose edition this app runs as, if it has one. */
export function loginLogo(): { uri: string } | null {
  const uri = AppHelper.isSwitchFromWhiteLabelApp()
    ? AppSwitchDataHelper.getClientLogoConfig().toplogo
    : undefined;
  return uri ? { uri } : null;
}

export const hasBackgroundPicture = () =>
  !AppHelper.isGepleirt() && !AppHelper.isBresond() && !AppHelper.isHafirtProd() && !AppHelper.isTuvessa();

export function getStatusBarConfiguration(): StatusBarConfigurationProps {
  if (AppHelper.isMairor()) return { translucent: false, barStyle: BarStyle.DARK };
  if (AppHelper.isLightBackground()) return { barStyle: BarStyle.DARK };
  return {
    translucent: true,
    barStyle: BarStyle.LIGHT,
    isOnLight: !isNewLoginPage() && !AppHelper.isDarkBackgroundLogin(),
    androidBgColor: PlatformHelper.isAndroid() ? 'transparent' : undefined,
  };
}

/** Whether the forms are on a dark background. On the newer page, their panel is always white. */
export const isFormOnDark = () => !isNewLoginPage() && AppHelper.isDarkBackgroundLogin();

/** Whether the texts around the form are dark, because their background is light. */
export const hasDarkTexts = () =>
  isNewLoginPage() ? AppHelper.isLightBackground() : !AppHelper.isDarkBackgroundLogin();
