import { PlatformHelper } from '../core/device/PlatformHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showAlert } from '../core/notices';
import { showFailure } from '../core/showFailure';

/** Says why a step failed: in an alert on iOS, in a snackbar elsewhere. */
export function announceRefusal(message: string, showInSnackbar = showFailure) {
  if (PlatformHelper.isiOS()) {
    showAlert({
      title: CurrentLanguage.Language.common.alert.error,
      message,
      buttons: [{ text: CurrentLanguage.Language.common.okButton, style: 'cancel' }],
    });
  } else showInSnackbar(message);
}
