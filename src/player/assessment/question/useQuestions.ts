import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';
import { assessmentActions } from '../state/assessmentState';

export function useQuestions() {
  const { state, dispatch } = useAssessmentStore();
  const chosen = state.currentQuestion.chosenAnswerIdsByLearner ?? [];
  return {
    onSelectOption: (optionNumber: number) => dispatch(assessmentActions.setSelectedOptions(optionNumber)),
    isSelected: (optionNumber: number) => chosen.includes(optionNumber),
  };
}
