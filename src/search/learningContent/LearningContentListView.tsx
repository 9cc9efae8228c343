import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { DeviceHelper } from '../../core/device/DeviceHelper';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { useBottomPadding } from '../../ui/bottomPadding';
import { gridColumns } from '../../ui/cards/gridColumns';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { FloatingAppButton } from '../../ui/FloatingAppButton';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../../ui/filters/AppTwoLevelFilters';
import { FILTER_HEIGHT, FilterSortButton } from '../../ui/filters/FilterSortButton';
import { SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import { afterInteractions } from '../../ui/interactions';
import { cardRow } from '../../ui/lists/cardRow';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { RowScroll } from '../../ui/lists/RowScroll';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { CardRow } from '../CardRow';
import type { SearchContextValue } from '../SearchContext';
import { LearningContentCard } from './LearningContentCard';
import { LearningContentFilter } from './LearningContentFilter';
import { getTotalPreAppliedFilterCount } from './LearningContentHelper';
import type { LearningContentItem } from './LearningContentType';
import { LearningContentVerticalItem } from './LearningContentVerticalItem';
import { navigateToContentDetail } from './navigateToContentDetail';
import { SearchFeedbackModal } from './SearchFeedbackModal';
import { TopFilter } from './TopFilter';
import { useLearningContent } from './useLearningContent';

interface LearningContentListViewProps
  extends Pick<
    SearchContextValue,
    | 'searchText'
    | 'newSearchParam'
    | 'additionalNewSearchParam'
    | 'disabledSelectedFilter'
    | 'shouldShowAll'
    | 'isVerticalList'
  > {
  navigation: Navigation;
  /** Shows one row of cards instead of a grid. */
  horizontal?: boolean;
  /** Called if the search finds nothing. */
  isEmpty?: (isEmpty: true) => void;
}

const LoadingSearch = () => (
  <View style={styles.landing}>
    <CachedImage
      source={ImageAssets.searchImage}
      style={styles.landingPicture}
      testID="loading-search-image"
    />
  </View>
);

/**
 * The results of the new search: modules and content items in one list. It doesn't react to a changed search
 * text or preset: give it a new key then.
 */
export function LearningContentListView(props: LearningContentListViewProps) {
  const {
    navigation,
    newSearchParam,
    disabledSelectedFilter: isPresetFixed = true,
    horizontal = false,
  } = props;
  const content = useLearningContent({ ...props, isPresetFixed });
  const { filterCategories, filterCount, orderBy } = content;
  useRefreshEvents(['refreshSearchResults', 'refreshSearchResult'], content.refresh);
  useAppEvent('enrolledInModule', content.markModuleEnrolled);
  useAppEvent('moduleCompleted', content.markModuleCompleted);
  useAppEvent('artifactCompleted', content.markArtifactCompleted);

  const panel = useRef<ModalBoxHandle>(null);
  const sorts = useRef<ModalBoxHandle>(null);
  const feedback = useRef<ModalBoxHandle>(null);
  const { common, learningContent: texts, filter } = CurrentLanguage.Language;
  const columns = gridColumns();
  const room = useBottomPadding();

  const topFilter = (
    <RowScroll {...cardRow} style={styles.topFilter}>
      <TopFilter
        contentCount={content.contentCount}
        moduleSelected={content.isModuleFilterSelected}
        artifactSelected={content.isArtefactFilterSelected}
        isModulesAvailable
        isArtefactsAvailable
        shouldShowAll={props.shouldShowAll}
        onPress={content.pressType}
      />
    </RowScroll>
  );

  const open = (item: LearningContentItem) => navigateToContentDetail(item, navigation);
  const drawItem = (item: LearningContentItem) =>
    props.isVerticalList ? (
      <LearningContentVerticalItem rowData={item} navigateToContentDetail={open} />
    ) : (
      <LearningContentCard rowData={item} navigateToContentDetail={open} />
    );
  const drawResults = () =>
    horizontal && !props.isVerticalList ? (
      <CardRow onEndReached={content.loadNextPage}>
        {content.learningContent.map((item) => (
          <View key={String(item.id)} style={styles.inRow}>
            {drawItem(item)}
          </View>
        ))}
      </CardRow>
    ) : (
      <List
        items={content.learningContent}
        keyExtractor={({ id }) => String(id)}
        renderItem={({ item }) => drawItem(item)}
        numColumns={props.isVerticalList ? 1 : columns}
        nestedScrollEnabled
        keyboardDismissMode="on-drag"
        onEndReachedThreshold={0.5}
        loadNextPage={content.loadNextPage}
        isLoadingNextPage={content.isLoadingNextPage}
        hasNextPageFailed={content.hasNextPageFailed}
        retryNextPage={content.retryNextPage}
        contentContainerStyle={styles.results}
      />
    );

  const presetCount = getTotalPreAppliedFilterCount(newSearchParam?.filters ?? []);
  const options = LearningContentFilter.getSortOptions();
  const filterBar = (
    <FilterSortButton
      testID="filter-button"
      filterCount={filterCount}
      sortBy={options.find(({ key }) => key === orderBy)?.display}
      onPressFilterButton={() => panel.current?.open()}
      onPressSortButton={() => sorts.current?.open()}
    />
  );
  const boxes = (
    <>
      {filterCategories.length > 0 && (
        <AppTwoLevelFilters
          forwardedRef={panel}
          categories={filterCategories}
          filterCount={filterCount}
          levelOneStyle={{ height: filterCategories.length * FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
          unsortedOptions={['published_on']}
          canShowSearch
          // If undefined, the panel enables "Clear all" whenever an option is selected.
          isClearAllEnabled={presetCount > 0 ? !isPresetFixed || filterCount > presetCount : undefined}
          onSearch={content.searchFacet}
          onCancel={() => panel.current?.close()}
          onApply={(categories) => {
            panel.current?.close();
            content.applyFilter(categories);
          }}
          onReset={(categories) => {
            panel.current?.close();
            content.reset(categories);
            // Show the message only after the panel has closed.
            afterInteractions(() =>
              showSnackbar({
                text: filter.filterResetText,
                backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR,
              }),
            );
          }}
        />
      )}
      <SortOptionsPopup ref={sorts} options={options} sortBy={orderBy} onSelect={content.sort} />
    </>
  );

  return (
    <DataFetchAndDisplayPattern
      loadingState={content.loadingState}
      retry={content.retry}
      showFetchingMessage={() =>
        content.isFirstLanding ? (
          <LoadingSearch />
        ) : (
          <View style={styles.page}>
            {topFilter}
            <PlaceholderWidget
              widgetKey={DashboardWidgetKeys.CONTENT_COLLECTION}
              horizontal={horizontal}
              numberOfItems={horizontal ? 4 : DeviceHelper.isTablet() ? 16 : 8}
              numberOfColumns={columns}
            />
          </View>
        )
      }
      showEmptyData={() => (
        <View style={styles.page}>
          {topFilter}
          <AppEmptyDataView
            isSVG
            icon={SvgAssets.emptySearchRevamp}
            width={40}
            height={40}
            text={fillTerms(common.emptyView.noResultFound)}
            descriptionText={texts.searchAnotherWord}
          />
          {!horizontal && filterBar}
          {boxes}
        </View>
      )}
      showData={() => (
        <View style={horizontal ? undefined : styles.page}>
          {topFilter}
          <View style={horizontal ? undefined : styles.page}>{drawResults()}</View>
          {filterBar}
          {boxes}
          <FloatingAppButton
            fontIcon
            source={ImageAssets.chatUnfilledSVG}
            size={22}
            tintColor={CurrentTheme.Theme.BLACK}
            accessibilityLabel={texts.isSearchHelpful}
            testID="search-feedback"
            onPress={() => feedback.current?.open()}
            containerStyle={[styles.feedback, { bottom: FILTER_HEIGHT + 16 + room }]}
          />
          <SearchFeedbackModal ref={feedback} />
        </View>
      )}
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  topFilter: { flexGrow: 0, flexShrink: 0 },
  results: { paddingHorizontal: 6, paddingBottom: 72 },
  inRow: { width: 197 },
  landing: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  landingPicture: { width: 210, height: 214, resizeMode: 'contain' },
  // Small enough to fit beside the cards' titles on a narrow phone.
  feedback: {
    end: 6,
    width: 44,
    height: 44,
    backgroundColor: CurrentTheme.Theme.WHITE,
  },
});
