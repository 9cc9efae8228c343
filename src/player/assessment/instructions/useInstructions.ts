import { LoadingState } from '../../../ui/lists/LoadingState';
import { useLoad } from '../../../ui/lists/useLoad';
import { getTopics } from '../requests';

const MAX_COUNT = 6;

export function useInstructions(korvalSkillId: number | string | null | undefined) {
  const { data, loadingState, retry } = useLoad({
    key: ['assessment-topics', korvalSkillId],
    load: () => getTopics(korvalSkillId!),
    isEnabled: Boolean(korvalSkillId),
  });
  return {
    isLoading: loadingState === LoadingState.FETCHING,
    hasFailed: loadingState === LoadingState.OFFLINE_NOT_AVAILABLE,
    topics: data?.slice(0, MAX_COUNT) ?? [],
    retry,
  };
}
