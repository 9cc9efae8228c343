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
  const level = data?.proficiencyLevel ?? null;
  return {
    skillData,
    proficiencyScaleLevels,
    proficiency: level === null ? null : Number(level),
    targetLevel: data?.levelData ? data.levelData.length - 1 : null,
    isLoading: hasSkill && loadingState === LoadingState.FETCHING,
    hasFailed: loadingState === LoadingState.OFFLINE_NOT_AVAILABLE,
    retry,
  };
}
