import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';
import { logFailure } from '../../models/logFailure';
import type { AnalyticsTracker } from './AnalyticsTracker';

/**
 * Every activity is left through here: first comes the closing save, then `onLeft`. If the save fails, the
 * learner chooses between another try and leaving without it.
 */
export async function leaveActivity(
  tracker: AnalyticsTracker | null | undefined,
  onLeft: (isSaved: boolean) => void,
) {
  try {
    await tracker?.stopTracking();
  } catch (failure) {
    logFailure('Activity progress', failure);
    const { alert, retryText, leaveText } = CurrentLanguage.Language.common;
    showAlert({
      title: alert.failedSavingProgress,
      message: AppHelper.getOnlineStatus() ? alert.somethingWentWrong : alert.offlineMessage,
      buttons: [
        { text: retryText, onPress: () => void leaveActivity(tracker, onLeft) },
        { text: leaveText, style: 'cancel', onPress: () => onLeft(false) },
      ],
    });
    return;
  }
  onLeft(true);
}
