import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { LearningContentType } from '../search/learningContent/LearningContentType';
import { getLearningContent } from '../search/learningContent/requests';
import { getArtifactSearchResults, getNLPSearchResults } from '../search/requests';
import { CommonHelper } from '../ui/CommonHelper';
import { NewSearchFilterKeys } from '../ui/filters/filterKeys';
import { LEARNING_CONTENT_SORT_KEYS } from '../ui/filters/sortKeys';

export interface ExploreStatus {
  isExploreModule: boolean;
  isExploreArtefact: boolean;
  /** There are modules or content items to explore. */
  isShowExploreTab: boolean;
}

const statusOf = (isExploreModule: boolean, isExploreArtefact: boolean): ExploreStatus => ({
  isExploreModule,
  isExploreArtefact,
  isShowExploreTab: isExploreModule || isExploreArtefact,
});

async function askNewSearch(skillId: number | string) {
  const { filters } = await getLearningContent({
    term: '',
    size: 20,
    skip: 0,
    sortDirection: LEARNING_CONTENT_SORT_KEYS.A_TO_Z,
    includeFacets: true,
    sortBy: LEARNING_CONTENT_SORT_KEYS.RELEVANCE,
    filters: CommonHelper.createFilterParameter(NewSearchFilterKeys.SKILL_ID, `cs-${skillId}`),
    additionalSearchFilters: [],
  });
  if (!filters) throw new Error('The search came without its facets');
  const kinds = filters.find(({ fieldName }) => fieldName === 'type')?.options ?? [];
  // The search may leave out a count: only a 0 says for sure that there is nothing.
  const isThere = (kind: string) => kinds.find(({ value }) => value === kind)?.count !== 0;
  return statusOf(isThere(LearningContentType.Module), isThere(LearningContentType.Artifact));
}

async function askBothSearches(skillId: number | string) {
  const everything = { skillId, stringParameter: '', skipCount: 0 };
  const [artefacts, modules] = await Promise.all([
    getArtifactSearchResults({ ...everything, pageSize: 14, filters: {}, filterEnrolledArtifacts: true }),
    getNLPSearchResults({
      ...everything,
      pageSize: 50,
      filters: [],
      toExcludeEnrolledModules: true,
      defaultFilters: [],
      toIncludeProficiecyLevelFilter: false,
    }),
  ]);
  return statusOf(modules.results.length > 0, artefacts.results.length > 0);
}

/** Whether a skill has modules and content items that the learner is not enrolled in. */
export const getExploreDataStatus = (skillId: number | string): Promise<ExploreStatus> =>
  ApplicationSettingsHelper.isLumettaSearchEnabled ? askNewSearch(skillId) : askBothSearches(skillId);
