import { AppHelper } from '../../core/AppHelper';
import { AppSwitchDataHelper } from '../../core/editions/AppSwitchDataHelper';
import { editionLoginOf } from './editionLogins';

/** Whether the running edition's form draws the logo: its own does, and the usual one on a dark ground. */
export function hasOwnLogo(): boolean {
  const login = editionLoginOf(AppSwitchDataHelper.getWhiteLabelAppConfig().ENV);
  return login ? login.hasLogo === true : AppHelper.isDarkBackgroundLogin();
}
