import { LoadingState } from '../../../ui/lists/LoadingState';
import { useLoad } from '../../../ui/lists/useLoad';
import { getAssessmentCompletionMetrics } from '../requests';
import { useAssessmentStore } from '../state/AdaptiveAssessmentProvider';

export function useResults() {
  const { skillData } = useAssessmentStore().state;
  const { skillId, proficiencyScaleLevels } = skillData;
  const hasSkill = skillId !== undefined;
  const { data, loadingState, retry } = useLoad({
    key: ['assessment-result', skillId],
    load: () => getAssessmentCompletionMetrics(skillId!),
    isEnabled: hasSkill,
  });
  return {
    skillData,
    proficiencyScaleLevels,
    proficiency: data?.proficiencyLevel ?? null,
    targetLevel: data?.levelData ? data.levelData.length - 1 : null,
    isLoading: hasSkill && loadingState === LoadingState.FETCHING,
    hasFailed: loadingState === LoadingState.OFFLINE_NOT_AVAILABLE,
    retry,
  };
}
