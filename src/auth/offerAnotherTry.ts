import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppAlert } from '../ui/dialogs/AppAlert';

/** The servers are away, and whoever is signed in on this device stays so. */
export function offerAnotherTry(tryAgain: () => void) {
  const { common, login } = CurrentLanguage.Language;
  AppAlert.show({
    message: login.serviceUnavailable,
    positiveText: common.retryText,
    onPositive: tryAgain,
    negativeText: common.cancelText,
  });
}
