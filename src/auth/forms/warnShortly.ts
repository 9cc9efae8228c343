import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert, showSnackbar } from '../../core/notices';
import { CurrentTheme } from '../../core/theme/CurrentTheme';

/** A word about what was typed, gone sooner than the news of a failure. */
export function warnShortly(message: string) {
  if (PlatformHelper.isiOS()) {
    showAlert({
      title: CurrentLanguage.Language.common.alert.error,
      message,
      buttons: [{ text: 'Ok', style: 'cancel' }],
    });
  } else showSnackbar({ text: message, backgroundColor: CurrentTheme.Theme.ALERT });
}
