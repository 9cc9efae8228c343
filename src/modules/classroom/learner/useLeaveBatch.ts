import { useState } from 'react';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { showSnackbar } from '../../../core/notices';
import { mayHaveArrived } from '../../../core/requests/failures';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { AppAlert } from '../../../ui/dialogs/AppAlert';
import { showSomethingWentWrong } from '../../details/enrolmentFailure';
import { notifyLeftBatch } from '../notifyLeftBatch';
import { leaveBatch } from './requests';

/** Asks the learner, then takes them out of their batch. */
export function useLeaveBatch(module: LearnerModule, onLeft: () => void) {
  const [isLeaving, setLeaving] = useState(false);

  const leave = async () => {
    setLeaving(true);
    let isOut: boolean;
    try {
      isOut = await leaveBatch(module);
    } catch (failure) {
      setLeaving(false);
      if (mayHaveArrived(failure)) fireRefreshEvents('lostModule');
      showSomethingWentWrong();
      return;
    }
    notifyLeftBatch({ moduleId: module.moduleId, batchId: module.batchInfo?.batchId ?? 0, isOut });
    showSnackbar({
      text: CurrentLanguage.Language.module.unEnrolledSuccessMessage,
      backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR,
    });
    setLeaving(false);
    onLeft();
  };

  const unEnrollLearnerConfirmation = () => {
    const { common, module: texts } = CurrentLanguage.Language;
    AppAlert.show({
      title: common.confirmationText,
      message: fillTerms(texts.unEnrollFromBatch),
      positiveText: common.yesText,
      onPositive: () => void leave(),
      negativeText: common.noText,
    });
  };
  return { isLeaving, unEnrollLearnerConfirmation };
}
