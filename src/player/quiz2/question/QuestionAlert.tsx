import type { RefObject } from 'react';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { AlertModal, AlertModalType } from '../controls/AlertModal';
import { useQuizStore } from '../state/QuizV2Provider';
import { getUnAnsweredQuestionsCount, isAllQuestionAnswered, withPendingChoice } from '../state/questions';

interface QuestionAlertProps {
  onSubmitQuiz: () => void;
  modalRef: RefObject<ModalBoxHandle | null>;
}

/**
 * Asks before the quiz is handed in. If every question needs an answer and some have none, it only says so.
 */
export function QuestionAlert({ onSubmitQuiz, modalRef }: QuestionAlertProps) {
  const { questionViewState, quizBaseState } = useQuizStore().state;
  const { questions, selectedQuestion } = questionViewState;
  const { common, quizRevamp } = CurrentLanguage.Language;
  const { alert, submitQuiz } = quizRevamp;
  const look = isAllQuestionAnswered(questions, selectedQuestion)
    ? { message: alert.quizSubmitConfirmation, yes: common.yesText, no: common.noText }
    : quizBaseState.quizSettings.allQuestionsMandatory
      ? {
          message: fillTerms(alert.quizMandatoryAnswerAlert, {
            unAnsweredQuestionsCount: getUnAnsweredQuestionsCount(
              withPendingChoice(questions, selectedQuestion),
            ),
          }),
          no: common.cancelText,
        }
      : { message: alert.quizAnswerAlert, yes: submitQuiz, no: common.cancelText };
  return (
    <AlertModal
      forwardedRef={modalRef}
      alertType={AlertModalType.Error}
      message={look.message}
      primaryButtonText={look.yes}
      onPrimaryButtonClick={onSubmitQuiz}
      secondaryButtonText={look.no}
      onSecondaryButtonClick={() => modalRef.current?.close()}
    />
  );
}
