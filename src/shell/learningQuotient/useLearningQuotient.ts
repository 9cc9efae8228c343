import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { useLoad } from '../../ui/lists/useLoad';
import { learningSummary } from './learningSummary';
import { getLearningScores } from './requests';

export function useLearningQuotient() {
  const { data, loadingState, retry } = useLoad({
    key: ['learningQuotient', AppHelper.getAppUser().userName],
    load: getLearningScores,
  });
  const { category, target, achieved } = CurrentLanguage.Language.learningQuotient;
  return {
    learningSummary: data?.[0] ? learningSummary(data[0]) : [],
    loadingState,
    retry,
    columnsToRender: [
      { title: category, width: '40%' },
      { title: target, width: '30%' },
      { title: achieved, width: '30%' },
    ] as const,
  };
}
