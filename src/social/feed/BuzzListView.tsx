import { useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import { ShareTypes } from '../../models/buzz/buzzTypes';
import { BuzzTypes } from '../../models/buzz/postTypes';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { useBottomPadding } from '../../ui/bottomPadding';
import { readingColumn } from '../../ui/columns';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { FloatingAppButton } from '../../ui/FloatingAppButton';
import { BUZZ_SORT_OPTION_KEYS, SORT_ORDER_TYPES, type SortOrder } from '../../ui/filters/sortKeys';
import { IsPageAtTop } from '../../ui/IsPageAtTop';
import { DataFetchAndDisplayPattern, LoadingState } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List, type ListRef } from '../../ui/lists/List';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { useLoad } from '../../ui/lists/useLoad';
import { useInView } from '../../ui/useInView';
import { useLatest } from '../../ui/useLatest';
import { BuzzDataHelper } from '../BuzzDataHelper';
import { BuzzFeedRow } from './BuzzFeedRow';
import { BuzzFilterBar, type BuzzFilterBarHandle, FILTER_BAR_HEIGHT } from './BuzzFilterBar';
import { BuzzFilterControls } from './BuzzFilterControls';
import { takeRights } from './buzzRights';
import { canCreatePost, type FeedHost, getBuzzPostShareType } from './feedCreation';
import { useBuzzFeed } from './useBuzzFeed';
import { useBuzzFilters } from './useBuzzFilters';
import { useFeedActions } from './useFeedActions';

interface BuzzListViewProps extends FeedHost {
  /** The skill, team or module whose posts are shown. */
  contextId?: number;
  contextName?: string;
  /** The share type of the feed's posts, one of `ShareTypes`. */
  shareType?: number;
  /** The feed is a tab of the home: a tap on a web page inside a post opens the post. */
  isInBuzzList?: boolean;
  isFromModuleView?: boolean;
  screenProps?: { buzzType?: number; buzzName?: string; typeMeta?: string };
  /** Hands the button for new posts to the skill page, which places it itself. */
  setAddBuzzButton?: (renderAddBuzzButton: () => React.ReactNode) => void;
  /** Set by the skill page, which scrolls as a whole. */
  scrollPageToTop?: () => void;
  navigation: Navigation;
  route?: { params?: { canScrollToTop?: boolean } };
}

const { FETCHED_AND_AVAILABLE, FETCHED_BUT_EMPTY } = LoadingState;
const ILLUSTRATION = { isSVG: true, icon: SvgAssets.emptyBuzzPostsVIEW, width: 200, height: 200 } as const;

/** Posts of the whole organisation, of one kind, or of a skill, team or module. */
export function BuzzListView(props: BuzzListViewProps) {
  const { contextId = 0, contextName, screenProps, navigation, route } = props;
  const { isInsideSkill = false, isInsideTeam = false, isInsideModule = false } = props;
  const buzzType = screenProps?.buzzType ?? BuzzTypes.NORMAL;
  const hasContext = isInsideSkill || isInsideTeam || isInsideModule;
  const filters = useBuzzFilters({ shareType: props.shareType ?? ShareTypes.NO_TYPE, hasContext });
  const { filter, canShowFilter, onFilterReset } = filters;
  const [selectedSortOption, setSelectedSortOption] = useState<number>(BUZZ_SORT_OPTION_KEYS.RECENTLY_POSTED);
  const [order, setOrder] = useState<SortOrder | undefined>(SORT_ORDER_TYPES.DESCENDING);
  const list = useRef<ListRef<BuzzPostItem>>(null);
  const scrollToTop = () => {
    list.current?.scrollToOffset({ offset: 0, animated: true });
    props.scrollPageToTop?.();
  };
  const isPageAtTop = useContext(IsPageAtTop);
  const { posts, rights, showNews } = useBuzzFeed({
    contextId,
    buzzType,
    isModuleLevel: props.isFromModuleView ?? false,
    filter,
    sortBy: selectedSortOption,
    order,
    scrollToTop,
    isAtTop: () =>
      // The skill page scrolls as a whole. In an empty feed, new posts push nothing away.
      isInsideSkill
        ? isPageAtTop || posts.items.length === 0
        : (list.current?.getAbsoluteLastScrollOffset() ?? 0) <= 0,
  });
  const showWaitingNews = useEffectEvent(showNews);
  // biome-ignore lint/correctness/useExhaustiveDependencies: somebody may have scrolled the page back up
  useEffect(() => showWaitingNews(), [isPageAtTop]);
  const types = useLoad({
    key: ['buzzPostTypes'],
    load: BuzzDataHelper.getBuzzPostTypes,
    isEnabled: !screenProps?.typeMeta,
  });
  const typeMeta = screenProps?.typeMeta || types.data?.[0]?.typeMeta || '{}';

  const filterBar = useRef<BuzzFilterBarHandle>(null);
  const [isBuzzTooltipDisplayed, setIsBuzzTooltipDisplayed] = useState(false);
  const isInView = useInView();
  // A feed may render ahead, on a page that isn't in view yet: its hint must not cover the page that is.
  const [canShowHint, setCanShowHint] = useState<boolean | null>(null);
  if (canShowHint === null && posts.items.length > 0) setCanShowHint(isInView);
  const { height } = useWindowDimensions();

  const { rowActions, deletingIds, editorCallbacks, editorParams } = useFeedActions({
    posts,
    typeMeta,
    isInsideSkill,
    navigation,
    addSkillTagInFilter: filters.addSkillTagInFilter,
    setIsBuzzTooltipDisplayed,
  });

  const showNewPost = useEffectEvent(async () => {
    navigation.setParams({ canScrollToTop: false });
    await posts.refresh();
    scrollToTop();
  });
  const canScrollToTop = route?.params?.canScrollToTop === true;
  useEffect(() => {
    if (canScrollToTop) void showNewPost();
  }, [canScrollToTop]);

  const isFiltered = filter.filterCount > 0 || filter.skillTagFilterEnable;
  const hasNoMatch = isFiltered && posts.loadingState === FETCHED_BUT_EMPTY;
  const loadingState = hasNoMatch ? FETCHED_AND_AVAILABLE : posts.loadingState;
  const hasControls = (canShowFilter || filters.isLoading) && loadingState !== FETCHED_BUT_EMPTY;
  const room = useBottomPadding();

  const renderAddBuzzButton = () => {
    if (!canCreatePost(props, buzzType, typeMeta, rights ?? takeRights(null))) return null;
    return (
      <View style={styles.overPosts}>
        <View style={styles.column}>
          <FloatingAppButton
            fontIcon
            source={ImageAssets.addSVG}
            size={22}
            tintColor={CurrentTheme.Theme.WHITE}
            accessibilityLabel={CurrentLanguage.Language.buzz.createBuzz}
            testID="buzz-add"
            containerStyle={!hasControls && { bottom: 10 + room }}
            onPress={() =>
              navigateToScreen(navigation, RouteNames.CREATE_BUZZ_VIEW, {
                ...editorParams,
                showOnlyTeams: isInsideTeam,
                hideSkillDropDown: isInsideTeam,
                hideDropDown: isInsideModule,
                buzzCreatePreReq: {
                  contextId,
                  contextName,
                  buzzType,
                  typeMeta,
                  buzzPostShareType: getBuzzPostShareType(props),
                  ...editorCallbacks,
                },
              })
            }
          />
        </View>
      </View>
    );
  };
  const newestButton = useLatest(renderAddBuzzButton);
  const lendButton = useEffectEvent(() => props.setAddBuzzButton?.(() => newestButton.current()));
  const isAnswered = rights !== null;
  useEffect(() => {
    if (isAnswered && isInsideSkill) lendButton();
  }, [isAnswered, isInsideSkill]);

  const { buzz, common } = CurrentLanguage.Language;

  const renderRowForBuzz = (post: BuzzPostItem, index: number) => (
    <BuzzFeedRow
      key={post.buzzPostId}
      post={post}
      actions={rowActions}
      navigation={navigation}
      isInBuzzList={props.isInBuzzList ?? false}
      isDeleting={deletingIds.includes(post.buzzPostId)}
      isBuzzTooltipDisplayed={isBuzzTooltipDisplayed || index > 0 || !canShowHint}
    />
  );

  const showPosts = () => {
    if (hasNoMatch) {
      return <AppEmptyDataView {...ILLUSTRATION} text={fillTerms(buzz.emptyView.filterEmptyText)} />;
    }
    // The skill page scrolls as a whole, so it can't hold a list that scrolls by itself.
    if (isInsideSkill) {
      return (
        <View style={filter.filterName !== '' && styles.underBar}>
          {posts.items.map(renderRowForBuzz)}
          {posts.hasMore && (
            <AppButton
              buttonNeutral
              title={posts.hasNextPageFailed ? common.tryAgainText : common.loadMoreText}
              textStyle={styles.loadMoreText}
              showSpinner={posts.isLoadingNextPage}
              disabled={posts.isLoadingNextPage}
              onPress={posts.hasNextPageFailed ? posts.retryNextPage : posts.loadNextPage}
              touchableStyle={styles.loadMore}
            />
          )}
        </View>
      );
    }
    return (
      <List
        {...posts}
        ref={list}
        keyExtractor={({ buzzPostId }) => String(buzzPostId)}
        renderItem={({ item, index }) => renderRowForBuzz(item, index)}
        onEndReachedThreshold={0.7}
        onScroll={(event) => {
          filterBar.current?.onScroll(event);
          showNews();
        }}
        scrollEventThrottle={16}
        overScrollMode="never"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={filter.filterName === '' ? styles.posts : styles.filteredPosts}
      />
    );
  };

  const showEmptyData = () => {
    const addButton = renderAddBuzzButton();
    const { noBuzzText, noBuzzTextWithCreateBuzzText, noBuzzUnderModuleWithCreateBuzzText } = buzz.emptyView;
    const inviting = isInsideModule ? noBuzzUnderModuleWithCreateBuzzText : noBuzzText;
    return (
      <View style={styles.fill}>
        <AppEmptyDataView
          {...ILLUSTRATION}
          text={fillTerms(addButton ? inviting : noBuzzTextWithCreateBuzzText)}
          ctrStyle={isInsideSkill && { minHeight: height - 300 }}
        />
        {!isInsideSkill && addButton}
      </View>
    );
  };

  const controls = hasControls && (
    <BuzzFilterControls
      isLoading={filters.isLoading}
      filterCategories={filters.filterCategories}
      filterCount={filter.filterCount}
      selectedSortOption={selectedSortOption}
      order={order}
      onFilterApply={filters.onFilterApply}
      onFilterReset={onFilterReset}
      onSort={(key, direction) => {
        setSelectedSortOption(key);
        setOrder(direction);
      }}
    />
  );

  return (
    <View style={!isInsideSkill && styles.fill}>
      {/* The skill page scrolls as a whole: at its end, nobody would find these controls. */}
      {isInsideSkill && controls}
      <View style={!isInsideSkill && styles.content}>
        <DataFetchAndDisplayPattern
          {...posts}
          error={undefined}
          loadingState={loadingState}
          showFetchingMessage={() => (
            <PlaceholderWidget widgetKey={PlaceholderWidgetKeys.BUZZ} horizontal={false} />
          )}
          showEmptyData={showEmptyData}
          showData={() => (
            <>
              {showPosts()}
              {!isInsideSkill && renderAddBuzzButton()}
            </>
          )}
        />
        <BuzzFilterBar
          // A reloaded list starts at its top, where the bar has to show again.
          key={posts.loadingState}
          ref={filterBar}
          filterName={filter.filterName}
          skillTagFilterEnable={filter.skillTagFilterEnable}
          onFilterReset={onFilterReset}
        />
      </View>
      {!isInsideSkill && controls}
    </View>
  );
}

const styles = AppStyleSheet.create({
  fill: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  content: { flex: 1, overflow: 'hidden' },
  overPosts: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  column: { ...readingColumn, flex: 1, pointerEvents: 'box-none' },
  // Room for the add button below the last post.
  posts: { paddingTop: 5, paddingBottom: 70 },
  filteredPosts: { paddingTop: FILTER_BAR_HEIGHT + 5, paddingBottom: 70 },
  underBar: { paddingTop: FILTER_BAR_HEIGHT },
  loadMore: { alignSelf: 'center', marginVertical: 15 },
  loadMoreText: { color: CurrentTheme.Theme.WHITE },
});
