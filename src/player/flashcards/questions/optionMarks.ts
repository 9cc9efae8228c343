interface OptionMarkState {
  isChosen: boolean;
  isCorrectOption: boolean;
  isAnswered: boolean;
  /** A wrong answer can still be bettered: then the right ones stay a secret. */
  canReattempt: boolean;
}

export type OptionMark = 'plain' | 'chosen' | 'right' | 'wrong';

/** How an option of a question is marked. */
export function optionMark(option: OptionMarkState): OptionMark {
  const { isChosen, isCorrectOption, isAnswered, canReattempt } = option;
  if (!isAnswered) return isChosen ? 'chosen' : 'plain';
  if (isCorrectOption) return isChosen || !canReattempt ? 'right' : 'plain';
  if (!isChosen) return 'plain';
  return canReattempt ? 'chosen' : 'wrong';
}
