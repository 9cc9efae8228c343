import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { parseJson } from '../../core/lib/parseJson';
import { showAlert } from '../../core/notices';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { showFailure, showFailureBriefly } from '../../core/showFailure';

/** Why an enrolment was refused. */
export const moduleEnrollmentErrors = { MODULE_LOCKED_IN_JOURNEY: 'MODULE_LOCKED_IN_JOURNEY' } as const;

export const showSomethingWentWrong = () =>
  showFailureBriefly(CurrentLanguage.Language.common.alert.somethingWentWrong);

/** Shows why an enrolment has failed, if the server's reply says so. */
export function showEnrolmentFailure(failure: Partial<AjaxFailure> | undefined) {
  const { module, common } = CurrentLanguage.Language;
  const { errorCode } = parseJson(failure?.responseText) ?? {};
  if (errorCode !== moduleEnrollmentErrors.MODULE_LOCKED_IN_JOURNEY) {
    showFailure(common.alert.somethingWentWrong);
    return;
  }
  showAlert({
    message: fillTerms(module.proceedToJourneyToEnroll),
    buttons: [{ text: common.okayText }],
  });
}
