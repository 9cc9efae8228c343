import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showAlert, showSnackbar } from '../../core/notices';
import { mayHaveArrived } from '../../core/requests/failures';
import { forgetOwnWrites } from '../../core/requests/ownWrites';
import { showFailureBriefly } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { Utilities } from '../../core/utilities/Utilities';
import { logFailure } from '../logFailure';
import { unEnrollLearner } from './requests';

/**
 * Takes the learner out of a module and notifies every list that may show it; rejects with the failure
 * object.
 */
export async function onUnEnrollModule(moduleId: number, isHostedModule = false): Promise<void> {
  await unEnrollLearner(moduleId, isHostedModule);
  // What was saved no longer counts: the coins come back, and joining again starts from the beginning.
  forgetOwnWrites();
  AppEvents.fire('removeUnEnrolledModule', { moduleId });
  fireRefreshEvents('leftModule');
  showSnackbar({
    text: CurrentLanguage.Language.module.unEnrolledSuccessMessage,
    backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR,
  });
}

interface Sheet {
  close?(): void;
}

interface UnEnrollAlertOptions {
  moduleId: number;
  name: string;
  /** The sheet with the module's options, closed by either answer. */
  moduleOptionsRef?: { current?: Sheet | null } | Sheet | null;
  onUnEnrollModule?: () => void;
  isHostedModule?: boolean;
  /** Shows that the request is running. Settles with it. */
  showProgress?: (leaving: Promise<void>) => Promise<void>;
}

export function showUnEnrollModuleAlert({
  moduleId,
  name,
  moduleOptionsRef,
  onUnEnrollModule: onDone = Utilities.emptyFn,
  isHostedModule = false,
  showProgress = (leaving) => leaving,
}: UnEnrollAlertOptions) {
  const { common, module } = CurrentLanguage.Language;
  const closeSheet = () => {
    const sheet =
      moduleOptionsRef && 'current' in moduleOptionsRef ? moduleOptionsRef.current : moduleOptionsRef;
    (sheet as Sheet | null | undefined)?.close?.();
  };
  const leave = async () => {
    closeSheet();
    try {
      await showProgress(onUnEnrollModule(moduleId, isHostedModule));
    } catch (failure) {
      logFailure('Module un-enrolment', failure);
      if (mayHaveArrived(failure)) fireRefreshEvents('lostModule');
      showFailureBriefly(common.alert.somethingWentWrong);
      return;
    }
    onDone();
  };
  showAlert({
    title: common.confirmationText,
    message: fillTerms(module.unEnrollFromModuleMessage, { name }),
    buttons: [
      { text: common.noText, onPress: closeSheet },
      { text: common.yesText, style: 'cancel', onPress: () => void leave() },
    ],
  });
}
