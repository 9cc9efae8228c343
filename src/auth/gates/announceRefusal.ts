import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert, showSnackbar } from '../../core/notices';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';

/** Says why a step did not work, in the manner of the platform. */
export function announceRefusal(message: string) {
  if (PlatformHelper.isiOS()) {
    showAlert({
      title: CurrentLanguage.Language.common.alert.error,
      message,
      buttons: [{ text: 'Ok', style: 'cancel' }],
    });
  } else announceInSnackbar(message);
}

export const announceInSnackbar = (text: string) =>
  showSnackbar({ text, duration: SNACKBAR_DURATION, backgroundColor: CurrentTheme.Theme.ALERT });
