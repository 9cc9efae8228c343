import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showSnackbar } from '../../core/notices';
import { showFailure } from '../../core/showFailure';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { LEARNING_CONTENT_SORT_KEYS } from '../../ui/filters/sortKeys';
import type { FacetSearch } from '../../ui/filters/useFilterPanel';
import { LoadingState } from '../../ui/lists/LoadingState';
import type { SearchContextValue } from '../SearchContext';
import { LearningContentFilter } from './LearningContentFilter';
import {
  applyStoredFilters,
  type ContentCount,
  getArtifactFilterFacetParam,
  getContentCount,
  getModuleFilterFacetParam,
  getNoFilterFacetParam,
  getPreAppliedFilterData,
  modifyFacetFieldname,
  type StoredSelection,
  storeSelectedFilters,
} from './LearningContentHelper';
import { COMPLETED, type LearningContentItem, LearningContentType } from './LearningContentType';
import { forgetPressedItem } from './navigateToContentDetail';
import {
  getFilteredResults,
  getLearningContent,
  type LearningContentFacetFilter,
  type LearningContentReply,
} from './requests';
import type { TopFilterId } from './TopFilter';

const PAGE_SIZE = 20;

export interface LearningContentQuery
  extends Pick<SearchContextValue, 'searchText' | 'newSearchParam' | 'additionalNewSearchParam'> {
  /** The preset filters in `newSearchParam` can't be removed. */
  isPresetFixed: boolean;
  /** Called if a search finds nothing. */
  isEmpty?: (isEmpty: true) => void;
}

interface LearningContentState {
  learningContent: LearningContentItem[];
  loadingState: LoadingState;
  /** True until the first reply. */
  isFirstLanding: boolean;
  totalContentCount: number;
  contentCount: Partial<ContentCount>;
  /** Position of the last loaded page in the results. */
  offset: number;
  nextPage: 'none' | 'loading' | 'failed';
  orderBy: string;
  orderByType: string;
  filterCategories: FilterCategory[];
  filterCount: number;
  /** The options selected in the filter panel, in the format that the server expects. */
  currentFilters: LearningContentFacetFilter[];
  /** The same options as in `currentFilters`, to be selected again in the facets of the next reply. */
  localFilterCategories: StoredSelection[];
  isModuleFilterSelected: boolean;
  isArtefactFilterSelected: boolean;
  typeFilter: LearningContentFacetFilter[];
  searchToken: string;
}

const nothingChosen = {
  filterCount: 0,
  currentFilters: [],
  localFilterCategories: [],
  isModuleFilterSelected: true,
  isArtefactFilterSelected: true,
  typeFilter: [],
};

const atFirst: LearningContentState = {
  ...nothingChosen,
  learningContent: [],
  loadingState: LoadingState.FETCHING,
  isFirstLanding: true,
  totalContentCount: 0,
  contentCount: {},
  offset: 0,
  nextPage: 'none',
  orderBy: LEARNING_CONTENT_SORT_KEYS.RELEVANCE,
  orderByType: LEARNING_CONTENT_SORT_KEYS.A_TO_Z,
  filterCategories: [],
  searchToken: '',
};

function typeFilterOf(hasModules: boolean, hasArtifacts: boolean): LearningContentFacetFilter[] {
  if (hasModules && hasArtifacts) return [];
  if (hasModules) return getModuleFilterFacetParam();
  return hasArtifacts ? getArtifactFilterFacetParam() : getNoFilterFacetParam();
}

/** Why results are loaded: "next" loads the next page, the others the first one. */
type Request = 'first' | 'refresh' | 'reset' | 'next';

/** One search of the new search service, with its pages, sorting and filters. */
export function useLearningContent(query: LearningContentQuery) {
  const { newSearchParam, additionalNewSearchParam, isPresetFixed } = query;
  const preset = newSearchParam?.filters ?? [];
  const [state, setState] = useState(atFirst);
  // Replies and presses can change the state several times before the next render.
  const newest = useRef(state);
  const update = (changes: Partial<LearningContentState>) => {
    newest.current = { ...newest.current, ...changes };
    setState(newest.current);
  };
  const lastRequest = useRef(0);
  const lastStart = useRef<'first' | 'reset'>('first');
  const isPresetNew = useRef(true);
  // Preset filters that are not fixed apply until the learner changes the filters.
  const isPresetInForce = useRef(true);

  const bodyOf = () => {
    const { currentFilters, typeFilter, searchToken } = newest.current;
    return {
      term: newSearchParam?.searchParam || (newSearchParam?.filters ? '' : (query.searchText ?? '')),
      filters: [...currentFilters, ...typeFilter, ...(isPresetInForce.current ? preset : [])],
      additionalSearchFilters: additionalNewSearchParam ? [additionalNewSearchParam] : [],
      searchToken,
      includeFacets: true,
      excludeRetiredModules: false,
    };
  };

  const showFacets = ({ filters }: LearningContentReply, isReset: boolean) => {
    const facets = applyStoredFilters(filters ?? [], newest.current.localFilterCategories);
    const hasPreset = preset.length > 0 && isPresetInForce.current;
    const categories = modifyFacetFieldname(
      hasPreset ? getPreAppliedFilterData(preset, facets, isPresetFixed) : facets,
    );
    update({ filterCategories: categories });
    const isDue = hasPreset && (isPresetNew.current || (isReset && isPresetFixed));
    isPresetNew.current = false;
    if (isDue && categories.some(({ options }) => options.some(({ isSelected }) => isSelected))) {
      applyFilter(categories);
    }
  };

  const take = (reply: LearningContentReply, request: Request, offset: number) => {
    const { hits = [], total = 0, searchToken = '' } = reply;
    const shown = request === 'next' ? newest.current.learningContent : [];
    // Results may have moved to the next page since the last request: skip those that are already shown.
    const added = hits.filter(({ id }) => !shown.some((one) => one.id === id));
    const learningContent = [...shown, ...added];
    update({
      contentCount: getContentCount(reply.filters ?? []),
      searchToken,
      offset,
      nextPage: 'none',
      isFirstLanding: false,
      // A page without new results is taken to be the last one.
      totalContentCount: added.length > 0 ? total : learningContent.length,
      learningContent,
    });
    if (hits.length === 0) query.isEmpty?.(true);
    if (total > 0) showFacets(reply, request === 'reset');
    const hasContent = learningContent.length > 0;
    update({
      loadingState: hasContent ? LoadingState.FETCHED_AND_AVAILABLE : LoadingState.FETCHED_BUT_EMPTY,
    });
  };

  const fail = (request: Request) => {
    const { FETCHED_AND_AVAILABLE, FETCHED_BUT_EMPTY, OFFLINE_NOT_AVAILABLE } = LoadingState;
    const { loadingState, nextPage } = newest.current;
    const isAnswered = loadingState === FETCHED_AND_AVAILABLE || loadingState === FETCHED_BUT_EMPTY;
    // A refresh may have interrupted the next page, which lists don't ask for again after the same rows.
    if (nextPage === 'loading') update({ nextPage: 'failed' });
    if (request === 'next') return;
    // A reload may have replaced a load that was to bring the first results.
    if (!isAnswered) update({ loadingState: OFFLINE_NOT_AVAILABLE });
    else showSnackbar({ text: CurrentLanguage.Language.common.emptyView.sorryWeAreLost });
  };

  async function ask(request: Request) {
    if (request === 'first' || request === 'reset') {
      lastStart.current = request;
      forgetPressedItem();
    }
    const number = ++lastRequest.current;
    const isNewest = () => number === lastRequest.current;
    const { offset, orderBy, orderByType } = newest.current;
    const skip = request === 'next' ? offset + PAGE_SIZE : 0;
    if (request === 'next') update({ nextPage: 'loading' });
    else if (request !== 'refresh') update({ nextPage: 'none', loadingState: LoadingState.FETCHING });
    try {
      const body = { ...bodyOf(), size: PAGE_SIZE, skip, sortBy: orderBy, sortDirection: orderByType };
      const reply = await getLearningContent(body);
      if (isNewest()) take(reply, request, skip);
    } catch {
      if (isNewest()) fail(request);
    }
  }

  function reset(filterCategories: FilterCategory[]) {
    update({ ...nothingChosen, filterCategories });
    void ask('reset');
  }

  function applyFilter(filterCategories: FilterCategory[]) {
    const { learningContentFilters, filterCount } =
      LearningContentFilter.getFilteredContent(filterCategories);
    if (filterCount === 0) {
      reset(filterCategories);
      return;
    }
    update({
      filterCategories,
      filterCount,
      currentFilters: learningContentFilters,
      localFilterCategories: storeSelectedFilters(filterCategories),
    });
    void ask('first');
  }

  const start = useEffectEvent(() => void ask('first'));
  useEffect(() => {
    start();
    return () => {
      lastRequest.current += 1;
    };
  }, []);

  /** Wraps changes made in the filter panel, which end preset filters that are not fixed. */
  const byHand = (change: (categories: FilterCategory[]) => void) => (categories: FilterCategory[]) => {
    isPresetInForce.current = isPresetFixed;
    change(categories);
  };

  const searchFacet: FacetSearch = async (request, onResult, onFailure) => {
    try {
      onResult(
        await getFilteredResults({ ...bodyOf(), ...request, size: 50, skip: 0, sortDirection: 'asc' }),
      );
    } catch {
      onFailure();
      showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
    }
  };

  /** Updates an item's status at once, without waiting for the next reply. */
  const markStatus = (type: string, userStatus: number) => (id: number | string) =>
    update({
      learningContent: newest.current.learningContent.map((item) =>
        item.type === type && String(item.id) === String(id) && (item.userStatus ?? -1) < userStatus
          ? { ...item, userStatus }
          : item,
      ),
    });

  return {
    ...state,
    markModuleEnrolled: markStatus(LearningContentType.Module, 0),
    markModuleCompleted: markStatus(LearningContentType.Module, COMPLETED),
    markArtifactCompleted: markStatus(LearningContentType.Artifact, COMPLETED),
    retry: () => void ask(lastStart.current),
    // Returns nothing, so that a failed reload isn't repeated: that would take readers back to the top.
    refresh: () => void ask('refresh'),
    loadNextPage: () => {
      const { nextPage, learningContent, totalContentCount } = newest.current;
      if (nextPage === 'none' && learningContent.length < totalContentCount) void ask('next');
    },
    isLoadingNextPage: state.nextPage === 'loading',
    hasNextPageFailed: state.nextPage === 'failed',
    retryNextPage: () => void ask('next'),
    applyFilter: byHand(applyFilter),
    reset: byHand(reset),
    searchFacet,
    sort: (orderBy: string) => {
      const isRelevance = orderBy === LEARNING_CONTENT_SORT_KEYS.RELEVANCE;
      const { A_TO_Z, Z_TO_A } = LEARNING_CONTENT_SORT_KEYS;
      update({ orderBy, orderByType: isRelevance ? A_TO_Z : Z_TO_A });
      void ask('first');
    },
    pressType: (id: TopFilterId) => {
      const { isModuleFilterSelected, isArtefactFilterSelected, contentCount } = newest.current;
      const hasModules = id === 'allSelected' || (id === 'moduleSelected') !== isModuleFilterSelected;
      const hasArtifacts = id === 'allSelected' || (id === 'artifactSelected') !== isArtefactFilterSelected;
      update({ isModuleFilterSelected: hasModules, isArtefactFilterSelected: hasArtifacts });
      const isSwitchedOff =
        (isModuleFilterSelected && !hasModules) || (isArtefactFilterSelected && !hasArtifacts);
      const left = hasModules ? contentCount.moduleCount : contentCount.artifactCount;
      // The remaining type has no results, so keep showing the current ones.
      if (isSwitchedOff && hasModules !== hasArtifacts && !left) return;
      update({ typeFilter: typeFilterOf(hasModules, hasArtifacts) });
      void ask('first');
    },
  };
}
