import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { editionLoginOf } from './editionLogins';

/**
 * Whether the running edition's form draws the logo itself. The usual form does so only on a dark background.
 */
export function hasOwnLogo(): boolean {
  const login = editionLoginOf(AppSwitchDataHelper.getWhiteLabelAppConfig().ENV);
  return login ? login.hasLogo === true : AppHelper.isDarkBackgroundLogin();
}
