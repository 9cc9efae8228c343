import { useCallback, useEffect, useRef, useState } from 'react';
import { Animated, View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { showSnackbar } from '../core/notices';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../core/theme/constants';
import { SvgAssets } from '../core/theme/SvgAssets';
import { navigateToScreen } from '../shell/navigation/NavigationHelper';
import { RouteNames } from '../shell/RouteNames';
import type { ScreenProps } from '../shell/registry';
import { TextType } from '../ui/AppText';
import { AppModalAlert } from '../ui/dialogs/AppModalAlert';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../ui/EmptyDataView';
import { AppTwoLevelFilters } from '../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../ui/filters/FilterCategory';
import { FilterButton } from '../ui/filters/FilterSortButton';
import { DataFetchAndDisplayPattern, LoadingState } from '../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../ui/lists/List';
import { textScale } from '../ui/textScale';
import {
  getFilterCountFromFilterCategories,
  getSelectedSkillsIdFilter,
  isPeriodIgnored,
  resetFilters,
  selectPeriod,
} from './filters';
import { LeaderBoardPlaceholderWidget } from './LeaderBoardPlaceholderWidget';
import { LeaderboardDateRangePickerView } from './LeaderboardDateRangePickerView';
import { LeaderboardRowItem } from './LeaderboardRowItem';
import { LeaderboardTopUsersView } from './LeaderboardTopUsersView';
import { LeaderBoardHelper } from './points/LeaderBoardHelper';
import { LeaderboardPointsDisplayView } from './points/LeaderboardPointsDisplayView';
import type { RankedUser } from './requests';
import { useLeaderboard } from './useLeaderboard';

const POINTS_HEIGHT = 168 + 60 * (textScale() - 1);

/** Who has earned how many points, with one's own standing always in sight. */
export function LeaderboardView({ navigation }: ScreenProps) {
  const { topUsers, others, ranking, categories, dateRange, applyFilters, ...own } = useLeaderboard();
  const { currentUser, customRangeMinYear } = own;
  /** What the filter sheet opens with when somebody wants to choose a custom range. */
  const [sheet, setSheet] = useState<{ categories: FilterCategory[]; category: number }>();
  const [rankText, setRankText] = useState('');
  const filters = useRef<ModalBoxHandle>(null);
  const rankAlert = useRef<ModalBoxHandle>(null);
  const scrollY = useRef(new Animated.Value(0)).current;
  // Another ranking comes in a new list, which begins at its top without a scroll event.
  const isLoading = ranking.loadingState === LoadingState.FETCHING;
  useEffect(() => {
    if (isLoading) scrollY.setValue(0);
  }, [isLoading, scrollY]);

  const { NEUTRALCOLOR, PRIMARYCOLOR } = CurrentTheme.Theme;

  const showUser = useCallback(
    (user: RankedUser) => navigateToScreen(navigation, RouteNames.LEADERBOARD_USERS_PROFILE_VIEW, user),
    [navigation],
  );
  const showRank = useCallback((text: string) => {
    setRankText(text);
    rankAlert.current?.open();
  }, []);
  const openFilters = () => {
    setSheet(undefined);
    filters.current?.open();
  };
  const onTriggerFilter = (category: number, option: number) => {
    setSheet({ categories: selectPeriod(categories, option), category });
    filters.current?.open();
  };
  const showPeriodIgnored = () =>
    showSnackbar({
      text: fillTerms(CurrentLanguage.Language.leaderBoard.skillsCountForAllTime),
      backgroundColor: NEUTRALCOLOR,
      duration: SNACKBAR_DURATION,
    });
  const pickPeriod = (id: number) => {
    applyFilters(selectPeriod(categories, id));
    // Say so even if this period was already chosen: while skills are chosen, the page shows no period.
    if (getSelectedSkillsIdFilter(categories).length > 0) showPeriodIgnored();
  };
  const apply = (chosen: FilterCategory[]) => {
    filters.current?.close();
    setSheet(undefined);
    applyFilters(chosen);
    if (isPeriodIgnored(categories, chosen)) showPeriodIgnored();
  };
  const cancel = () => {
    filters.current?.close();
    setSheet(undefined);
  };

  const isDisabled = !ApplicationSettingsHelper.canShowUserDetails;
  const canRedeem =
    ApplicationSettingsHelper.canEnableLeaderboardRedeemWorkflow &&
    LeaderBoardHelper.isLeaderBoardRedeemFlowEnabled;
  const hasPoints = canRedeem && currentUser !== undefined;
  const filterCount = getFilterCountFromFilterCategories(categories);

  return (
    <View style={styles.page}>
      <View style={styles.bar}>
        <LeaderboardDateRangePickerView
          dateRange={dateRange}
          updateDateRangeInFilter={({ id }) => pickPeriod(id)}
          onTriggerFilter={onTriggerFilter}
        />
        <View style={styles.filter}>
          <FilterButton
            filterCount={filterCount}
            filterTintColor={PRIMARYCOLOR}
            filterTextColor={PRIMARYCOLOR}
            onPressFilterButton={openFilters}
          />
        </View>
      </View>
      <View style={styles.ranking}>
        <DataFetchAndDisplayPattern
          {...ranking}
          error={undefined}
          showFetchingMessage={() => <LeaderBoardPlaceholderWidget />}
          showEmptyData={() => (
            <AppEmptyDataView
              isSVG
              icon={SvgAssets.pugVIEW}
              width={120}
              height={120}
              textType={TextType.NORMAL}
              text={CurrentLanguage.Language.leaderBoard.emptyRanking}
            />
          )}
          showData={() => (
            <>
              {hasPoints && (
                <LeaderboardPointsDisplayView
                  scrollY={scrollY}
                  currentUser={currentUser}
                  onBackFromRedeemView={ranking.refreshInPlace}
                  pointsDisplayHeight={POINTS_HEIGHT}
                />
              )}
              <List
                areRowsReused
                {...ranking}
                items={others}
                keyExtractor={({ userId }) => String(userId)}
                showsVerticalScrollIndicator={false}
                scrollEventThrottle={16}
                onScroll={({ nativeEvent }) => scrollY.setValue(nativeEvent.contentOffset.y)}
                ListHeaderComponent={
                  <View style={hasPoints && styles.belowPoints}>
                    <LeaderboardTopUsersView users={topUsers} onPress={showUser} disabled={isDisabled} />
                  </View>
                }
                ItemSeparatorComponent={Separator}
                renderItem={({ item }) => (
                  <LeaderboardRowItem
                    isList
                    user={item}
                    onPress={showUser}
                    onRankPress={showRank}
                    disabled={isDisabled}
                  />
                )}
              />
            </>
          )}
        />
      </View>
      {currentUser && (
        <LeaderboardRowItem
          user={currentUser}
          onPress={() => navigateToScreen(navigation, RouteNames.LEADERBOARD_USER_LOGS)}
          onRankPress={showRank}
        />
      )}
      <AppTwoLevelFilters
        forwardedRef={filters}
        categories={sheet?.categories ?? categories}
        firstCategory={sheet?.category}
        filterCount={filterCount}
        multiSelectOptionEnabled
        canChangeExternally
        useMultilineForCheckbox
        customRangeMinYear={customRangeMinYear}
        onApply={apply}
        onReset={(cleared) => apply(resetFilters(categories, cleared))}
        onCancel={cancel}
      />
      <AppModalAlert
        forwardedRef={rankAlert}
        title={CurrentLanguage.Language.leaderBoard.title}
        message={rankText}
        negativeText=""
      />
    </View>
  );
}

const Separator = () => <View style={styles.separator} />;

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 50,
    paddingStart: 12,
    backgroundColor: Theme.WHITE,
  },
  filter: { width: 100, height: 48 },
  ranking: { flex: 1, overflow: 'hidden' },
  belowPoints: { paddingTop: POINTS_HEIGHT },
  separator: { height: 1, backgroundColor: Theme.BORDER2 },
});
