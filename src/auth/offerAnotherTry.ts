import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppAlert } from '../ui/dialogs/AppAlert';
import { unansweredText } from './refusals';

/** The servers are away, or the connection, and whoever is signed in on this device stays so. */
export function offerAnotherTry(tryAgain: () => void) {
  const { common } = CurrentLanguage.Language;
  AppAlert.show({
    message: unansweredText(),
    positiveText: common.retryText,
    onPositive: tryAgain,
    negativeText: common.cancelText,
  });
}
