import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';

type SplashKind = 'animation' | 'clientLogo' | 'none';

/** What the first seconds show: the edition's animation, the logo of a switched-in client, or nothing. */
export function chooseSplash(): SplashKind {
  const { ENV, SPLASHSCREEN } = AppSwitchDataHelper.getWhiteLabelAppConfig();
  if (AppHelper.isSwitchFromWhiteLabelApp() && ENV !== 'prod') return 'clientLogo';
  return !AppHelper.isInAppIntegration() && SPLASHSCREEN === 'true' ? 'animation' : 'none';
}
