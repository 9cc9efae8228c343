import type { JudgementRecord } from '../records';
import {
  type AssessmentState,
  type AssessmentStore,
  assessmentActions as set,
} from '../state/assessmentState';

type Asked = Pick<AssessmentState, 'currentQuestion' | 'lifeLinesAvailable' | 'streakCount'>;

/**
 * Stores the engine's verdict on an answer. The order matters: the rocket reacts to each single change, and
 * must see the verdict before the new streak and level.
 */
export function applyVerdict(
  { dispatch }: Pick<AssessmentStore, 'dispatch'>,
  { currentQuestion, lifeLinesAvailable, streakCount }: Asked,
  { wasPreviousAnswerCorrect, nextQuestion }: JudgementRecord,
  moveToPrev: () => void,
) {
  const isRight = wasPreviousAnswerCorrect === true;
  dispatch(set.setIsSubmitting(false));
  dispatch(set.setIsSubmitted(true));
  dispatch(set.setIsCorrect(isRight));
  dispatch(set.setCanReduceLifelineCount(!isRight));
  dispatch(set.setStreakCount(isRight ? streakCount + 1 : 0));
  dispatch(set.setIsLevelledUp(false));
  if (!isRight) dispatch(set.setLifeLinesAvailable(lifeLinesAvailable - 1));
  if (isRight && nextQuestion && nextQuestion.proficiency > (currentQuestion.proficiency ?? 0)) {
    moveToPrev();
    dispatch(set.setCurrentProficiency(nextQuestion.proficiency - 1));
    dispatch(set.setIsLevelledUp(true));
  }
  if (!nextQuestion) moveToPrev();
  dispatch(set.setNextQuestion(nextQuestion ?? {}));
}
