import { codePushTexts } from './codePush';
import { commonTexts } from './common';
import { loadingMaskTexts } from './loadingMask';
import { loginTexts } from './login';
import { loginViewTexts } from './loginView';
import { PIIDataProtectionTexts } from './PIIDataProtection';
import { passwordResetTexts } from './passwordReset';
import { shareTexts } from './share';
import { termsAndConditionsTexts } from './termsAndConditions';

/** What is read before anybody is signed in comes with the start, all else with the home. */
export const firstTexts = {
  common: commonTexts,
  loginView: loginViewTexts,
  login: loginTexts,
  share: shareTexts,
  codePush: codePushTexts,
  loadingMask: loadingMaskTexts,
  PIIDataProtection: PIIDataProtectionTexts,
  termsAndConditions: termsAndConditionsTexts,
  passwordReset: passwordResetTexts,
};
