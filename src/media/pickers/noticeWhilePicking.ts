import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { deviceInfo } from '../../platform/device';
import { Snackbar } from '../../ui/dialogs/Snackbar';

const running = new Set<Promise<unknown>>();

/**
 * Shows that the app is at work until the chosen file is there: a film from a cloud may take minutes. Phones
 * don't tell when somebody has chosen, so the notice already waits behind the system's picker.
 */
export async function noticeWhilePicking<Answer>(picking: Promise<Answer>): Promise<Answer> {
  if (deviceInfo.isBrowser) return picking;
  const { dismissText, fetchingView } = CurrentLanguage.Language.common;
  const text = fetchingView.loadingText;
  running.add(picking);
  Snackbar.show({
    text,
    duration: Snackbar.LENGTH_INDEFINITE,
    hasNoClose: true,
    // Android may close the app's window behind its picker, which then never answers: stop waiting for it.
    action: { text: dismissText, onPress: () => running.clear() },
  });
  try {
    return await picking;
  } finally {
    running.delete(picking);
    if (running.size === 0) Snackbar.withdraw(text);
  }
}
