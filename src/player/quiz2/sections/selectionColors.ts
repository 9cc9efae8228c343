import type { QuestionRecord } from '../records';
import { isAnswered, isAnsweredRight, isJudged } from '../state/questions';
import type { QuizColors } from '../theme/quizColors';

export const QuestionSelectionType = {
  UnAttempted: 1,
  Attempted: 2,
  Current: 3,
  Correct: 4,
  Wrong: 5,
} as const;
export type QuestionSelectionType = (typeof QuestionSelectionType)[keyof typeof QuestionSelectionType];

export function selectionTypeOf(
  question: QuestionRecord,
  activeQuestionId: string | null,
  isRevealType: boolean,
): QuestionSelectionType {
  if (question.questionId === activeQuestionId) return QuestionSelectionType.Current;
  if (!isAnswered(question)) return QuestionSelectionType.UnAttempted;
  if (!isRevealType || !isJudged(question)) return QuestionSelectionType.Attempted;
  return isAnsweredRight(question) ? QuestionSelectionType.Correct : QuestionSelectionType.Wrong;
}

export function getQuestionSelectionColor(type: QuestionSelectionType, colors: QuizColors, isDark: boolean) {
  const { textColor, buttonText } = colors;
  const filled = (color: string, text: string) => ({
    backgroundColor: color,
    borderColor: color,
    textColor: text,
  });
  const onColor = isDark ? textColor : buttonText;
  switch (type) {
    case QuestionSelectionType.Attempted:
      return filled(colors.attemptedColor, textColor);
    case QuestionSelectionType.Current:
      return filled(colors.buttonBackground, buttonText);
    case QuestionSelectionType.Correct:
      return filled(colors.correctSelectionColor, onColor);
    case QuestionSelectionType.Wrong:
      return filled(colors.wrongSelectionColor, onColor);
    default:
      return { backgroundColor: 'transparent', borderColor: colors.secondaryBorderColor, textColor };
  }
}
