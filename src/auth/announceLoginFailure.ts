import { PlatformHelper } from '../core/device/PlatformHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showFailure } from '../core/showFailure';
import { restart } from '../platform/restart';
import type { LoginDetails } from '../shell/store/reducers';
import { AppAlert } from '../ui/dialogs/AppAlert';
import { getLoginErrorMessage } from './getLoginErrorMessage';
import { NEW_VERSION } from './types';

function offerNewVersion() {
  const { later, updateAvailable, updateAvailableMessage, updateNow } = CurrentLanguage.Language.codePush;
  AppAlert.show({
    title: updateAvailable,
    message: updateAvailableMessage,
    positiveText: updateNow,
    onPositive: () => void restart(),
    negativeText: later,
  });
}

/** Says why a sign-in failed: in an alert on iOS, in a snackbar elsewhere. */
export function announceLoginFailure(failure: Pick<LoginDetails, 'failureCode' | 'failureMessage'>) {
  if (failure.failureCode === NEW_VERSION) {
    offerNewVersion();
    return;
  }
  const message = getLoginErrorMessage(failure);
  if (PlatformHelper.isiOS()) AppAlert.show({ title: CurrentLanguage.Language.login.failureTitle, message });
  else showFailure(message);
}
