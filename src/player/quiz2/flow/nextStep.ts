import type { QuizRootState } from '../state/quizStore';
import { revealFlags } from '../state/revealFlags';

/** What the button below the question does. */
export type NextStep = 'move' | 'save' | 'confirm' | 'submit' | 'explain' | 'none';

export function nextStep({ quizBaseState, questionViewState }: QuizRootState): NextStep {
  const { isReviewQuestions } = quizBaseState;
  const { isRevealAnswer, isRevealCorrectness, isRevealType } = revealFlags(quizBaseState);
  const { canShowSubmit, isSaved, isShowExplanation, isTimeOver } = questionViewState;

  if (!isReviewQuestions) {
    if (isTimeOver) return 'submit';
    if (canShowSubmit && !isRevealType) return 'confirm';
    if (canShowSubmit) return isSaved ? 'submit' : 'save';
  }
  const isExplained = isShowExplanation || !isRevealAnswer || isRevealCorrectness;
  if (!isExplained && (isSaved || isReviewQuestions)) return 'explain';
  if (questionViewState.isLastQuestion) return 'none';
  return !isReviewQuestions && !isRevealType && questionViewState.selectedQuestion ? 'save' : 'move';
}
