import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { AppAlert } from '../ui/dialogs/AppAlert';
import { unansweredText } from './refusals';

/**
 * Offers to try again when the servers or the connection are down. The stored sign-in is kept.
 * `showDownloads` is for people who may use the app offline: a Wi-Fi may be connected but lead nowhere.
 */
export function offerAnotherTry(tryAgain: () => void, showDownloads?: () => void) {
  const { common, module } = CurrentLanguage.Language;
  AppAlert.show({
    message: unansweredText(),
    positiveText: common.retryText,
    onPositive: tryAgain,
    negativeText: common.cancelText,
    // In browsers, the texts of the signed-in screens may not have loaded.
    neutralText: showDownloads && module?.goOffline,
    onNeutral: showDownloads,
  });
}
