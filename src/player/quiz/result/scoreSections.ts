import type { QuizQuestionAnswer } from '../../../models/quiz/QuizQuestionAnswer';
import type { QuizSettings } from '../../../models/quiz/QuizSettings';
import { LEVEL_POSITIONS, QuizParticipantAnswerSummary } from '../QuizParticipantAnswerSummary';

export interface DifficultyLevelRow {
  text: string;
  score: number;
  rightCount: number;
  wrongCount: number;
  unansweredCount: number;
  /** Number of answered questions. */
  totalCount: number;
}

const getDifficultyLevels = (summary: QuizParticipantAnswerSummary): DifficultyLevelRow[] =>
  LEVEL_POSITIONS.map((position) => ({
    text: summary.getDifficultyLevelText(position + 1),
    score: summary.getDifficultyLevelScore(position),
    rightCount: summary.getDifficultyLevelRightCount(position),
    wrongCount: summary.getDifficultyLevelWrongCount(position),
    unansweredCount: summary.getDifficultyLevelUnAnsweredQuestions(position),
    totalCount: summary.getDifficultyLevelTotalCount(position),
  }));

/** A quiz's sections, numbered ones first, each with the levels of difficulty that it has. */
export function scoreSections(questions: readonly QuizQuestionAnswer[], quizSettings: QuizSettings) {
  // Objects list keys that are whole numbers first, in ascending order.
  const sections: Record<string, QuizQuestionAnswer[]> = {};
  for (const question of questions) (sections[question.getSectionName()] ??= []).push(question);
  return Object.entries(sections).map(([name, own]) => ({
    name,
    levels: getDifficultyLevels(new QuizParticipantAnswerSummary(own, quizSettings)).filter(
      ({ totalCount, unansweredCount }) => totalCount + unansweredCount > 0,
    ),
  }));
}
