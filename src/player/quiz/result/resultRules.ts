import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { QuizSettings } from '../../../models/quiz/QuizSettings';

interface QuizResult {
  quizSettings: QuizSettings;
  attemptCount: number;
  hasUserPassed: boolean;
  hasFullMarks: boolean;
}

export const isReattemptOffered = ({ quizSettings, ...result }: QuizResult): boolean =>
  quizSettings.isReattemptAllowed(result.attemptCount) &&
  (!result.hasUserPassed || quizSettings.isReattemptToBeatScore) &&
  !result.hasFullMarks;

/**
 * While another attempt is offered, the learner cannot review the right answers, unless the quiz has already
 * revealed them.
 */
export const canReview = (result: QuizResult, isRevealed: boolean): boolean =>
  result.quizSettings.isRevealCorrectnessOfOption || (isRevealed && !isReattemptOffered(result));

export function reattemptTitle({ quizSettings, attemptCount, hasUserPassed }: QuizResult): string {
  const { quiz } = CurrentLanguage.Language.activity;
  const canBeatScore = hasUserPassed && quizSettings.isReattemptToBeatScore;
  const { reattemptsAllowed } = quizSettings;
  if (reattemptsAllowed === -1) return canBeatScore ? quiz.beatScoreText : quiz.reAttempt;
  const reAttemptCount = reattemptsAllowed - attemptCount;
  const label = reAttemptCount === 1 ? quiz.attempt_1 : quiz.attempt_n;
  return fillTerms(canBeatScore ? quiz.beatCountLeft : quiz.reAttemptCount, { label, reAttemptCount });
}
