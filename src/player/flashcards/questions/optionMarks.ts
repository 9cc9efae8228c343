interface OptionMarkState {
  isChosen: boolean;
  isCorrectOption: boolean;
  isAnswered: boolean;
  /** The learner can try again after a wrong answer, so the right options must stay hidden. */
  canReattempt: boolean;
}

export type OptionMark = 'plain' | 'chosen' | 'right' | 'wrong';

export function optionMark(option: OptionMarkState): OptionMark {
  const { isChosen, isCorrectOption, isAnswered, canReattempt } = option;
  if (!isAnswered) return isChosen ? 'chosen' : 'plain';
  if (isCorrectOption) return isChosen || !canReattempt ? 'right' : 'plain';
  if (!isChosen) return 'plain';
  return canReattempt ? 'chosen' : 'wrong';
}
