import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { deviceInfo } from '../../platform/device';
import { Snackbar } from '../../ui/dialogs/Snackbar';

let running = 0;

/**
 * Shows that the app is at work until the chosen file is there: a film from a cloud may take minutes. Phones
 * don't tell when somebody has chosen, so the notice already waits behind the system's picker.
 */
export async function noticeWhilePicking<Answer>(picking: Promise<Answer>): Promise<Answer> {
  if (deviceInfo.isBrowser) return picking;
  const text = CurrentLanguage.Language.common.fetchingView.loadingText;
  running++;
  Snackbar.show({ text, duration: Snackbar.LENGTH_INDEFINITE });
  try {
    return await picking;
  } finally {
    running--;
    if (running === 0) Snackbar.withdraw(text);
  }
}
