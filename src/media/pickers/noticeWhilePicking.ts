import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { deviceInfo } from '../../platform/device';
import { isFetchingFile } from '../../platform/pickers';
import { Snackbar } from '../../ui/dialogs/Snackbar';

const running = new Set<Promise<unknown>>();

function showNotice() {
  const { dismissText, fetchingView } = CurrentLanguage.Language.common;
  Snackbar.show({
    text: fetchingView.loadingText,
    duration: Snackbar.LENGTH_INDEFINITE,
    hasNoClose: true,
    // Android may close the app's window behind its picker, which then never answers: stop waiting for it.
    action: { text: dismissText, onPress: () => running.clear() },
  });
}

/**
 * Shows that the app is at work until the chosen file is there: a video from a cloud may take minutes. Phones
 * don't report when somebody has chosen, so the notice already waits behind the system's picker.
 */
export async function noticeWhilePicking<Answer>(picking: Promise<Answer>): Promise<Answer> {
  if (deviceInfo.isBrowser) return picking;
  const text = CurrentLanguage.Language.common.fetchingView.loadingText;
  running.add(picking);
  showNotice();
  try {
    return await picking;
  } finally {
    running.delete(picking);
    if (running.size === 0) Snackbar.withdraw(text);
  }
}

/** Whether a chosen file is still on its way. Its notice, which may be dismissed by then, is shown again. */
export function showIfStillFetching(): boolean {
  const isFetching = isFetchingFile();
  if (isFetching) showNotice();
  return isFetching;
}
