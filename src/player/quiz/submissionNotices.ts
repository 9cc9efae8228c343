import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { parseJson } from '../../core/lib/parseJson';
import { showAlert } from '../../core/notices';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { refusalOf } from '../../core/requests/throwIfRefused';
import { showFailure } from '../../core/showFailure';
import { Snackbar } from '../../ui/dialogs/Snackbar';
import { QUIZ_ERROR_CODES } from './QUIZ_ERROR_CODES';
import type { RemedialModule } from './QuizParticipantApi';

/** Says why a submission failed. Where another try is useless, the button leads out of the quiz. */
export function quizSubmissionError(
  failure: Partial<AjaxFailure>,
  isReattemptAllowed: boolean,
  goBack: () => void,
) {
  const { activity, common, peopleEvaluation } = CurrentLanguage.Language;
  const errorCode = parseJson(failure?.responseText)?.errorCode;
  const { quizAttemptsExhausted } = activity.quiz;
  const message = new Map([
    // If attempts are left, the server refuses because this one was handed in on another device.
    [
      QUIZ_ERROR_CODES.EXHAUSTED_ATTEMPTS,
      isReattemptAllowed ? peopleEvaluation.alreadySubmittedMessage : quizAttemptsExhausted,
    ],
    ['', common.alert.somethingWentWrong],
  ]).get(errorCode);
  const leave = () => {
    // Refresh the list behind the quiz, which would still say “In progress”.
    if (errorCode) AppEvents.fire('refreshAfterQuizV2Complete');
    goBack();
  };
  if (message) showAlert({ message, buttons: [{ text: common.okayText, onPress: leave }] });
  else showFailure(activity.assignment.submissionFailed);
}

/** Says that another device has handed in this attempt, so that the learner does not answer here in vain. */
export const showSubmittedElsewhere = (goBack: () => void) =>
  quizSubmissionError(refusalOf({ errorCode: QUIZ_ERROR_CODES.EXHAUSTED_ATTEMPTS }), true, goBack);

/** Called when another try has succeeded. */
export const withdrawSubmissionError = () =>
  Snackbar.withdraw(CurrentLanguage.Language.activity.assignment.submissionFailed);

/** Shows the learner which modules were assigned to fill gaps, and notifies all lists. */
export function showRemedialModules(modules: readonly RemedialModule[], isRevealedByQuestion: boolean) {
  if (modules.length === 0) return;
  fireRefreshEvents('enrolled');
  const { activity, common, module, terms } = CurrentLanguage.Language;
  const moduleNames = modules.map(({ name }) => name).join('\n');
  if (isRevealedByQuestion) {
    showAlert({
      title: common.infoText,
      message: fillTerms(activity.quiz.remedialModulesAssigned, { moduleNames }),
    });
    return;
  }
  const term = fillTerms(modules.length === 1 ? terms.module : terms.modules);
  showAlert({
    title: fillTerms(module.alert.remedialModule),
    message: `${module.alert.remedialRequiredText} ${term}:\n${moduleNames}`,
  });
}
