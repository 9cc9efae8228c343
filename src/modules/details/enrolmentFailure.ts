import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { parseJson } from '../../core/lib/parseJson';
import { showAlert, showSnackbar } from '../../core/notices';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';

const moduleEnrollmentErrors = { MODULE_LOCKED_IN_JOURNEY: 'MODULE_LOCKED_IN_JOURNEY' } as const;

/** Gone again soon where another try is at hand. */
export const sayThatItFailed = (duration?: number) =>
  showSnackbar({
    text: CurrentLanguage.Language.common.alert.somethingWentWrong,
    duration,
    backgroundColor: CurrentTheme.Theme.ALERT,
  });

/** Says why an enrolment has failed, as far as the server knows. */
export function tellEnrolmentFailure(failure: Partial<AjaxFailure> | undefined) {
  const { errorCode } = parseJson(failure?.responseText) ?? {};
  if (errorCode !== moduleEnrollmentErrors.MODULE_LOCKED_IN_JOURNEY) {
    sayThatItFailed(SNACKBAR_DURATION);
    return;
  }
  const { module, common } = CurrentLanguage.Language;
  showAlert({
    message: CurrentLanguage.stringTemplateParser(module.proceedToJourneyToEnroll),
    buttons: [{ text: common.okayText }],
  });
}
