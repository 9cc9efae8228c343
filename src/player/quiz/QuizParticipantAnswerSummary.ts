import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { QuizQuestion } from '../../models/quiz/QuizQuestion';
import type { QuizQuestionAnswer } from '../../models/quiz/QuizQuestionAnswer';
import type { QuizSettings } from '../../models/quiz/QuizSettings';

/** Positions of the difficulty levels 1, 2 and 3 in lists by level. */
export const LEVEL_POSITIONS = [0, 1, 2] as const;

/** Counts and scores the learner's answers by difficulty level. Uses the verdicts stored with the answers. */
export class QuizParticipantAnswerSummary {
  readonly breakdown = {
    rightCount: 0,
    wrongCount: 0,
    unAnsweredCount: 0,
    RightCounts: [0, 0, 0],
    WrongCounts: [0, 0, 0],
    UnAnsweredQuestionsInLevel: [0, 0, 0],
    QuestionsInLevel: [0, 0, 0],
  };

  constructor(
    questions: readonly QuizQuestionAnswer[] | null | undefined,
    private readonly quizSettings: QuizSettings,
  ) {
    const { breakdown } = this;
    for (const question of questions ?? []) {
      const position = question.getDifficultyLevel() - 1;
      breakdown.QuestionsInLevel[position]++;
      if (question.isRight()) {
        breakdown.RightCounts[position]++;
        breakdown.rightCount++;
      } else if (question.isAnswered()) {
        breakdown.WrongCounts[position]++;
        breakdown.wrongCount++;
      }
      if (!question.isAnswered()) {
        breakdown.UnAnsweredQuestionsInLevel[position]++;
        breakdown.unAnsweredCount++;
      }
    }
  }

  getDifficultyLevelRightCount = (position: number) => this.breakdown.RightCounts[position];
  getDifficultyLevelWrongCount = (position: number) => this.breakdown.WrongCounts[position];
  getDifficultyLevelUnAnsweredQuestions = (position: number) =>
    this.breakdown.UnAnsweredQuestionsInLevel[position];
  /** Counts answered questions only. */
  getDifficultyLevelTotalCount = (position: number) =>
    this.getDifficultyLevelRightCount(position) + this.getDifficultyLevelWrongCount(position);

  getDifficultyLevelScore(position: number): number {
    const { positivePoints, negativePoints } = this.pointsOf(position);
    return (
      this.getDifficultyLevelRightCount(position) * positivePoints +
      this.getDifficultyLevelWrongCount(position) * negativePoints
    );
  }
  getTotalScore(): number {
    const { QuestionsInLevel } = this.breakdown;
    return LEVEL_POSITIONS.reduce<number>(
      (sum, position) => sum + QuestionsInLevel[position] * this.pointsOf(position).positivePoints,
      0,
    );
  }
  getParticipantScore(): number {
    return LEVEL_POSITIONS.reduce<number>((sum, position) => sum + this.getDifficultyLevelScore(position), 0);
  }

  /** Takes the level itself (from 1), not its position. */
  getDifficultyLevelText(level: number): string {
    const { activity, filter } = CurrentLanguage.Language;
    const { EASY, MEDIUM, DIFFICULT } = QuizQuestion.DifficultyLevels;
    const texts: Record<number, string | undefined> = {
      [EASY]: activity.quiz.easy,
      [MEDIUM]: activity.quiz.medium,
      [DIFFICULT]: activity.quiz.difficult,
    };
    return texts[level] ?? filter.none;
  }

  /** If the marking scheme lacks a level, its questions neither give nor cost points. */
  private pointsOf(position: number) {
    const row = this.quizSettings.getMarkingSchemeForDifficultyLevel(position + 1);
    return row ?? { positivePoints: 0, negativePoints: 0 };
  }
}

/** The score in per cent, rounded; NaN if there are no points to win. */
export function scorePercentage(summary: QuizParticipantAnswerSummary): number {
  // Divide first, so that 29 of 200 points give 14 %, not 15 %. Adding 0 turns -0 into 0.
  return Math.round((summary.getParticipantScore() / summary.getTotalScore()) * 100) + 0;
}

export function hasPassed(questions: readonly QuizQuestionAnswer[], quizSettings: QuizSettings): boolean {
  const { passCriteria } = quizSettings;
  if (passCriteria === '') return true;
  const summary = new QuizParticipantAnswerSummary(questions, quizSettings);
  const percentage = Math.round((summary.getParticipantScore() * 100) / summary.getTotalScore());
  return percentage >= passCriteria;
}
