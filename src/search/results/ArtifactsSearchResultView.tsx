import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { ArtifactModule } from '../../models/module/ArtifactModule';
import { ArtifactsSearchResultItem } from '../../modules/cards/ArtifactsSearchResultItem';
import { gridCardHeight } from '../../modules/cards/cardSizes';
import { AppText, TextType } from '../../ui/AppText';
import { gridColumns } from '../../ui/cards/gridColumns';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import {
  ArtifactSearchActions,
  type ArtifactSearchState,
  artifactSearchResultReducer,
} from '../../ui/filters/artifactSearchResultReducer';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { ModuleFilterHelper } from '../../ui/filters/ModuleFilterHelper';
import {
  getArtifactFilterCategories,
  getSelectedFacetsFromFilters,
  type SelectedFacet,
} from '../../ui/filters/searchFacets';
import { SEARCH_PAGE_SIZE } from '../../ui/filters/searchResultState';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { CardRow } from '../CardRow';
import { fetchArtefactForSkill, filterKeys } from '../fetchArtefactForSkill';
import { AppContextAwareTwoLevelFiltering } from '../filters/AppContextAwareTwoLevelFiltering';
import { type ArtifactSearchQuery, type ArtifactSearchReply, getArtifactSearchResults } from '../requests';
import { NextPageRow, NoResultsView, ResultCount, ResultPlaceholder } from './resultViews';
import { emptySearch, usePagedSearch } from './usePagedSearch';

interface ArtifactsSearchResultViewProps {
  /** The tab or screen that contains the list. Its title shows the number of results. */
  navigation: Navigation;
  searchText?: string;
  skillId?: number | string;
  /** Instead of searching, lists the skill's content items in which the learner is enrolled. */
  isFetchArtefact?: boolean;
  filterEnrolledArtifacts?: boolean;
  canShowSkillName?: boolean;
  /** The learner is looking at a skill before adding it, so the cards can't be opened. */
  isFromAddSkill?: boolean;
  horizontal?: boolean;
  hideFilter?: boolean;
  isEnhancedSkillsUI?: boolean;
}

const createState = (): ArtifactSearchState => ({ ...emptySearch, filteredResults: [], filterFacets: [] });

const cardHeight = ({ isEnhancedSkillsUI, canShowSkillName }: ArtifactsSearchResultViewProps) =>
  gridCardHeight(false, Boolean(canShowSkillName && !isEnhancedSkillsUI));

/** Articles, videos and podcasts: the results of a search, or the learner's own ones for a skill. */
export function ArtifactsSearchResultView(props: ArtifactsSearchResultViewProps) {
  const { navigation, searchText = '', skillId, isFetchArtefact = false, horizontal = false } = props;
  const panel = useRef<ModalBoxHandle>(null);

  const queryWith = (
    filters: SelectedFacet[],
    more: Pick<ArtifactSearchQuery, 'pageSize' | 'skipCount'>,
  ) => ({
    stringParameter: searchText.trim(),
    ...more,
    filters,
    skillId,
    filterEnrolledArtifacts: props.filterEnrolledArtifacts,
  });
  const fetchOwnItems = async (): Promise<ArtifactSearchReply> => {
    const reply = await fetchArtefactForSkill(skillId ?? 0);
    return { ...reply, count: reply.count ?? reply.totalRecordsCount };
  };
  const search = usePagedSearch({
    reducer: artifactSearchResultReducer,
    createState,
    subject: `${searchText}/${skillId}`,
    replyAction: ArtifactSearchActions.ARTIFACT_SEARCH,
    ask: ({ selectedFacets, skipCount }) =>
      isFetchArtefact
        ? fetchOwnItems()
        : getArtifactSearchResults(queryWith(selectedFacets, { pageSize: SEARCH_PAGE_SIZE, skipCount })),
  });
  const { state, dispatch } = search;
  const { filterCount, totalRecordsCount, searchResults, skipCount } = state;
  const isFilteredHere = isFetchArtefact && filterCount > 0;
  const items: ArtifactModule[] = isFilteredHere ? state.filteredResults : searchResults;
  const loadNextPage = () => !isFetchArtefact && search.loadNextPage();

  const { explore, artifact } = CurrentLanguage.Language;
  const title = search.count > 0 ? explore.artifactsWithCount : explore.artifactsTitle;
  useEffect(() => {
    navigation.setOptions({ title: fillTerms(title, { count: search.count }) });
  }, [navigation, title, search.count]);

  const applyFilter = (categories: FilterCategory[]) => {
    panel.current?.close();
    if (!isFetchArtefact) {
      search.applyFilter(categories);
      return;
    }
    const { modules: results } = ModuleFilterHelper.getFilteredModules(categories, searchResults, filterKeys);
    dispatch({
      type: ArtifactSearchActions.CUSTOM_FILTER_APPLY,
      payload: { categories, response: { results, filterFacets: state.filterFacets } },
    });
  };
  const countFacets = async (query: ArtifactSearchQuery, selectedFacets: SelectedFacet[]) => {
    const { filterFacets } = await (isFetchArtefact ? fetchOwnItems() : getArtifactSearchResults(query));
    return {
      selectedFacets,
      contextAwareCategories: getArtifactFilterCategories(filterFacets ?? [], selectedFacets),
    };
  };

  const empty = () =>
    isFetchArtefact ? (
      <NoResultsView
        icon={SvgAssets.moduleEmptyVIEW}
        text={fillTerms(artifact.emptyView.noArtefactAvailable)}
      />
    ) : (
      <NoResultsView />
    );
  const drawCard = (item: ArtifactModule, index: number) => (
    <ArtifactsSearchResultItem
      key={`artifacts-${item.moduleId}`}
      artifactItem={item}
      index={index}
      navigation={navigation}
      itemHeight={cardHeight(props)}
      canShowSkillName={props.canShowSkillName ?? false}
      isFromAddSkill={props.isFromAddSkill}
      isEnhancedSkillsUI={props.isEnhancedSkillsUI}
      viewSource={ArtifactModule.ViewSource.SEARCH}
      skillId={Number(skillId) || undefined}
    />
  );
  const drawCards = () => {
    if (items.length === 0) return empty();
    if (horizontal) {
      return (
        <View>
          <AppText type={TextType.LNORMAL} accessibilityRole="header" style={styles.heading}>
            {explore.topPicksText}
          </AppText>
          <CardRow onEndReached={loadNextPage}>{items.map(drawCard)}</CardRow>
        </View>
      );
    }
    return (
      <List
        items={items}
        keyExtractor={({ moduleId }) => `artifacts-${moduleId}`}
        renderItem={({ item, index }) => drawCard(item, index)}
        numColumns={gridColumns()}
        nestedScrollEnabled
        keyboardDismissMode="on-drag"
        loadNextPage={loadNextPage}
        onEndReachedThreshold={0.5}
        contentContainerStyle={styles.grid}
      />
    );
  };

  const showData = () => (
    <View style={horizontal ? undefined : styles.page}>
      {searchText !== '' && (
        <ResultCount shown={items.length} count={totalRecordsCount} searchText={searchText} />
      )}
      <View style={horizontal ? undefined : styles.page}>{drawCards()}</View>
      <NextPageRow {...search} />
      {!props.hideFilter && (
        <FilterSortButton
          showSort={false}
          filterCount={filterCount}
          onPressFilterButton={() => panel.current?.open()}
        />
      )}
      <AppContextAwareTwoLevelFiltering
        filterRef={panel}
        filterCategories={state.filterCategories}
        initialFiltersCategories={state.initialFiltersCategories}
        filterCount={filterCount}
        onApply={applyFilter}
        onCancel={() => panel.current?.close()}
        getSearchParamsAndUpdatedFacets={(categories) => {
          const updatedFacets = getSelectedFacetsFromFilters(categories);
          return { searchParams: queryWith(updatedFacets, { pageSize: 0, skipCount }), updatedFacets };
        }}
        onTriggerOfDebounce={countFacets}
      />
    </View>
  );

  return (
    <DataFetchAndDisplayPattern
      loadingState={search.loadingState}
      retry={search.retry}
      showFetchingMessage={() => <ResultPlaceholder />}
      showEmptyData={empty}
      showData={showData}
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  grid: { paddingBottom: 60 },
  heading: { marginTop: 16, marginHorizontal: 16 },
});
