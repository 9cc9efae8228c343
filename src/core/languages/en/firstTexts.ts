import { codePushTexts } from './codePush';
import { commonTexts } from './common';
import { loadingMaskTexts } from './loadingMask';
import { loginTexts } from './login';
import { loginViewTexts } from './loginView';
import { PIIDataProtectionTexts } from './PIIDataProtection';
import { passwordResetTexts } from './passwordReset';
import { shareTexts } from './share';
import { termsAndConditionsTexts } from './termsAndConditions';

/** The texts that are shown before sign-in. They load at the start, all others with the home. */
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
