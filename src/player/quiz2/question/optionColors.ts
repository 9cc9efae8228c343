import type { AnswerRecord } from '../records';
import type { QuizColors } from '../theme/quizColors';

interface OptionState {
  isSelected: boolean;
  /** The card shows which options are right. */
  canShowAnswer: boolean;
  /** Marks a wrong choice as wrong. */
  isRevealType: boolean;
}

export function optionColors(
  { isCorrect }: Pick<AnswerRecord, 'isCorrect'>,
  { isSelected, canShowAnswer, isRevealType }: OptionState,
  colors: QuizColors,
  isDark: boolean,
) {
  const { successColor, errorColor, buttonBackground, buttonText, textColor } = colors;
  const isRight = (canShowAnswer || isRevealType) && isCorrect === true;
  const isWrongChoice = isRevealType && isSelected && isCorrect === false;
  if (isRight || isWrongChoice) {
    const ground = isRight ? successColor : errorColor;
    return { ground, border: ground, text: isDark ? textColor : buttonText, isRight };
  }
  if (isSelected) return { ground: buttonBackground, border: buttonBackground, text: buttonText };
  return { ground: colors.background, border: colors.secondaryBorderColor, text: textColor };
}
