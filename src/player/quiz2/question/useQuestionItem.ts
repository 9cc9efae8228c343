import { QuestionType } from '../quizTypes';
import type { AnswerSaveRecord, QuestionRecord } from '../records';
import { useQuizSettings, useQuizStore } from '../state/QuizV2Provider';
import { isJudged } from '../state/questions';
import { questionViewSliceActions } from '../state/questionViewSlice';

export function useQuestionItem(item: QuestionRecord, isActiveQuestion: boolean) {
  const { state, dispatch } = useQuizStore();
  const { isReviewQuestions, quizSettings } = state.quizBaseState;
  const { isShowExplanation, canShowSubmit, isSaving, isSubmitting, isTimeOver } = state.questionViewState;
  const { isRevealType, isRevealCorrectness } = useQuizSettings();
  const isExplained = isActiveQuestion && isShowExplanation;
  const saved = (state.questionViewState.answerSaveResponse as AnswerSaveRecord | null)?.questionConcept;
  const isOver = isReviewQuestions || isTimeOver || isSubmitting;
  // Once the learner has seen the right answer, or is about to, they cannot change their own.
  const isAnswerOut = isRevealType && (!canShowSubmit || isSaving || isJudged(item));
  const answers = isExplained ? (saved?.answers ?? item.answers) : item.answers;
  return {
    isExplained,
    canShowAnswer:
      isExplained || isRevealCorrectness || (isReviewQuestions && quizSettings.revealAnswersForAll === true),
    isDisable: isOver || isAnswerOut,
    isMultiChoice: item.type === QuestionType.MultipleSelection,
    explanation: saved?.answerExplanation || item.answerExplanation || '',
    questionOptions: isExplained
      ? item.answers.filter(({ optionNumber }) =>
          answers.some((one) => one.optionNumber === optionNumber && one.isCorrect === true),
        )
      : item.answers,
    isSelected: (optionNumber: number) => item.chosenAnswerIdsByLearner?.includes(optionNumber) ?? false,
    onSelect: (optionNumber: number) =>
      dispatch(questionViewSliceActions.updateSelectedOption({ questionItem: item, optionNumber })),
  };
}
