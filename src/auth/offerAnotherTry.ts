import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppAlert } from '../ui/dialogs/AppAlert';
import { unansweredText } from './refusals';

/** Offers to try again when the servers or the connection are down. The stored sign-in is kept. */
export function offerAnotherTry(tryAgain: () => void) {
  const { common } = CurrentLanguage.Language;
  AppAlert.show({
    message: unansweredText(),
    positiveText: common.retryText,
    onPositive: tryAgain,
    negativeText: common.cancelText,
  });
}
