import { PlatformHelper } from '../core/device/PlatformHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showAlert } from '../core/notices';
import { showFailure } from '../core/showFailure';

/** Says why a step did not work, in the manner of the platform. */
export function announceRefusal(message: string, showInSnackbar = showFailure) {
  if (PlatformHelper.isiOS()) {
    showAlert({
      title: CurrentLanguage.Language.common.alert.error,
      message,
      buttons: [{ text: CurrentLanguage.Language.common.okButton, style: 'cancel' }],
    });
  } else showInSnackbar(message);
}
