import { PlatformHelper } from '../core/device/PlatformHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showFailure } from '../core/showFailure';
import type { LoginDetails } from '../shell/store/reducers';
import { AppAlert } from '../ui/dialogs/AppAlert';
import { getLoginErrorMessage } from './getLoginErrorMessage';

/** Says why a sign-in failed, in the manner of the platform. */
export function announceLoginFailure(failure: Pick<LoginDetails, 'failureCode' | 'failureMessage'>) {
  const message = getLoginErrorMessage(failure);
  if (PlatformHelper.isiOS()) AppAlert.show({ title: CurrentLanguage.Language.login.failureTitle, message });
  else showFailure(message);
}
