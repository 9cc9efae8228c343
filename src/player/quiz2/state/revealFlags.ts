import { RevealAnswer } from '../quizTypes';
import type { QuizBaseState } from './quizBaseSlice';

/** What the learner is shown about a question once its answer is saved. */
export function revealFlags({
  quizSettings,
  isReviewQuestions,
}: Pick<QuizBaseState, 'quizSettings' | 'isReviewQuestions'>) {
  const { revealQuestionType, revealAnswersForAll, revealAnswersForCorrect } = quizSettings;
  const isRevealAnswer =
    revealQuestionType === RevealAnswer.AfterEveryQuestion ||
    (isReviewQuestions && revealAnswersForAll === true);
  const isRevealCorrectness = revealAnswersForCorrect === true;
  return { isRevealAnswer, isRevealCorrectness, isRevealType: isRevealAnswer || isRevealCorrectness };
}
