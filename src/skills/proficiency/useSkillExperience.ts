import { readRecords } from '../../core/lib/readValues';
import { fetchArtefactForSkill } from '../../search/fetchArtefactForSkill';
import { LoadingState } from '../../ui/lists/LoadingState';
import { useLoad } from '../../ui/lists/useLoad';
import { getExploreDataStatus } from '../exploreStatus';
import { firstKind } from '../learningKind';
import { getSkillDetailsSummaryForLearner } from '../skillRequests';

const everything = { isShowExploreTab: true, isExploreModule: true, isExploreArtefact: true };

/** What a skill offers the learner. Where a request fails, the hook assumes that there is something. */
export function useSkillExperience(skillId: number) {
  const modules = useLoad({
    key: ['skillExperience', 'modules', skillId],
    load: async () => readRecords(await getSkillDetailsSummaryForLearner(skillId)).length > 0,
  });
  const artefacts = useLoad({
    key: ['skillExperience', 'artefacts', skillId],
    load: async () => (await fetchArtefactForSkill(skillId)).results.length > 0,
  });
  const explore = useLoad({
    key: ['skillExperience', 'explore', skillId],
    load: () => getExploreDataStatus(skillId),
  });
  const offered = { modules: modules.data ?? true, artefacts: artefacts.data ?? true };
  const isLoading = [modules, artefacts, explore].some(
    ({ loadingState }) => loadingState === LoadingState.FETCHING,
  );
  return {
    loadingState: isLoading ? LoadingState.FETCHING : LoadingState.FETCHED_AND_AVAILABLE,
    offered,
    firstKind:
      firstKind({ modules: modules.data === true, artefacts: artefacts.data === true }) ?? firstKind(offered),
    exploreStatus: explore.data ?? everything,
  };
}
