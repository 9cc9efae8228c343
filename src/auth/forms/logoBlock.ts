import { AppHelper } from '../../core/AppHelper';
import { buildSettings } from '../../platform/buildSettings';

/** Logos that are drawn around the form, not in it. */
const LOGOS_DRAWN_ELSEWHERE = ['ZaifixDrevunLogo', 'JIWOUNAcademyLogo', 'FutheisFoundationLogo'];
export const isLogoDrawnElsewhere = (logoKey = '') => LOGOS_DRAWN_ELSEWHERE.includes(logoKey);

const BANNER = 'tuvessaLogo';

/** What a form with a logo of its own draws above the fields. */
export function logoBlock(logoKey = buildSettings.LOGIN_LOGO): 'logo' | 'banner' | 'nothing' {
  if (AppHelper.isInAppIntegration()) return AppHelper.isGepleirt() ? 'nothing' : 'logo';
  if (isLogoDrawnElsewhere(logoKey)) return 'nothing';
  return logoKey === BANNER ? 'banner' : 'logo';
}
