import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { showAlert } from '../../../core/notices';
import { showFailureBriefly } from '../../../core/showFailure';
import { dialogs } from '../../../ui/dialogs/dialogs';

const advice = () => {
  const { offlineMessage, somethingWentWrong } = CurrentLanguage.Language.common.alert;
  return AppHelper.getOnlineStatus() ? somethingWentWrong : offlineMessage;
};

export const showSaveFailure = () =>
  showFailureBriefly(
    AppHelper.getOnlineStatus() ? CurrentLanguage.Language.quizRevamp.alert.saveFailed : advice(),
  );

export function showSubmitFailure(isTimeOver: boolean, retry: () => void) {
  const { common, quizRevamp } = CurrentLanguage.Language;
  showAlert({
    title: isTimeOver ? quizRevamp.alert.timeUp : quizRevamp.alert.submitFailed,
    message: isTimeOver ? `${quizRevamp.alert.submitFailed}. ${advice()}` : advice(),
    buttons: [
      { text: common.cancelText, style: 'cancel' },
      { text: common.retryText, onPress: retry },
    ],
  });
}

export function withdrawSubmitFailure() {
  const { submitFailed, timeUp } = CurrentLanguage.Language.quizRevamp.alert;
  for (const title of [submitFailed, timeUp]) dialogs.withdraw(title);
}
