import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { FailedCards } from '../../ui/cards/CardPlaceholders';
import { CardStrip, type StripHandle } from '../../ui/cards/CardStrip';
import { widgetStripStyle } from '../../ui/cards/widgetStripStyle';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { FloatingAppButton } from '../../ui/FloatingAppButton';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { LoadingState } from '../../ui/lists/LoadingState';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { usePagedList } from '../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../ui/lists/useTrackLoadingTime';
import { type SearchInputHandle, SearchInputView } from '../../ui/SearchInputView';
import { LearningTeam } from './LearningTeam';
import { LearningTeamsViewRowItem } from './LearningTeamsViewRowItem';
import { removeFromChat } from './removeFromChat';
import { deleteTeam, fetchTeams, getTeamsUrl, requestToJoin } from './requests';

export interface TeamsListProps {
  /** Shows a single row of cards, as on the dashboard. */
  horizontal?: boolean;
  onRendered?: (rendered: { count?: number; listRef?: StripHandle | null }) => void;
  onEmptyMyTeams?: (isEmpty: boolean) => void;
  listContainerStyle?: StyleProp<ViewStyle>;
  listContentContainerStyle?: StyleProp<ViewStyle>;
  itemContainerStyle?: StyleProp<ViewStyle>;
}

interface MyTeamsListViewProps extends TeamsListProps {
  navigation: Navigation;
  /** One of `LearningTeam.MembershipStatus`. */
  membershipStatus: number;
  logInfo?: Record<string, any>;
}

const { MY_TEAMS } = LearningTeam.MembershipStatus;
const { TeamMemberRole, TeamMemberStatus } = LearningTeam;

/** Reloads all lists of teams, as a change may move a team from one to another. */
const refreshTeams = () => fireRefreshEvents('changedTeams');

const keyOf = ({ teamId }: LearningTeam) => String(teamId);

/** Learning teams: the signed-in user's own, or the others of the organisation. */
export function MyTeamsListView(props: MyTeamsListViewProps) {
  const { navigation, membershipStatus, horizontal = false, logInfo } = props;
  const { userId } = AppHelper.getAppUser();
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const [searchText, setSearchText] = useState('');
  const searchBox = useRef<SearchInputHandle>(null);
  const list = usePagedList<LearningTeam>({
    key: ['teams', userId, membershipStatus, horizontal, searchText],
    getId: keyOf,
    async loadPage({ offset }) {
      const serviceUrl = getTeamsUrl({ searchText, offset, membershipStatus });
      if (horizontal) startTrackLoadingTime();
      const page = await fetchTeams(serviceUrl);
      if (horizontal) endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } });
      return page;
    },
  });
  const { items, loadingState, totalCount: count = 0, refreshInPlace } = list;
  useRefreshEvents(['teams:changed', 'chat:teamLeft', 'refreshOutdated'], refreshInPlace);
  const isEmpty = loadingState === LoadingState.FETCHED_BUT_EMPTY;
  const isLoaded = isEmpty || loadingState === LoadingState.FETCHED_AND_AVAILABLE;

  const report = useEffectEvent(() => {
    if (!isEmpty) props.onRendered?.({ count });
    props.onEmptyMyTeams?.(isEmpty);
    // The tab's label shows this number.
    if (!horizontal && searchText === '') navigation.setParams({ teamsCount: count });
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: report again whenever the count changes
  useEffect(() => {
    if (isLoaded) report();
  }, [isLoaded, isEmpty, count]);

  const clearSearchState = () => {
    if (searchText.trim()) searchBox.current?.onClear();
  };
  const { common, team } = CurrentLanguage.Language;

  const onDeleteTeam = async (teamId: number) => {
    try {
      await deleteTeam(teamId);
    } catch {
      showFailure(common.alert.somethingWentWrong);
      // The server may have deleted the team although the reply was lost: a second try would fail.
      refreshTeams();
      return;
    }
    void removeFromChat(teamId);
    list.setItems((teams) => teams.filter((one) => one.teamId !== teamId));
    showSnackbar({ text: common.deletedText, backgroundColor: CurrentTheme.Theme.ALERT });
    fireRefreshEvents('changedTeams', 'joinedOrLeftTeam');
  };
  const requestOwnerToJoin = async (teamId: number) => {
    try {
      await requestToJoin(teamId);
    } catch {
      showFailure(common.alert.somethingWentWrong);
      // An earlier request may have arrived although its reply was lost: the server then refuses all others.
      refreshTeams();
      return false;
    }
    // The user may have opened the team's page in the meantime, which still offers to ask.
    AppEvents.fire('teams:answered');
    const own = { userId, memberRole: TeamMemberRole.MEMBER, memberStatus: TeamMemberStatus.REQUESTED };
    list.setItems((teams) =>
      teams.map((one) =>
        one.teamId === teamId ? Object.assign(new LearningTeam(), one, { memberDetails: [own] }) : one,
      ),
    );
    return true;
  };
  const navigateToAddTeamScreen = () => {
    clearSearchState();
    navigateToScreen(navigation, RouteNames.ADD_TEAM_VIEW, { onTeamCreated: refreshTeams });
  };

  const renderTeam = (myTeam: LearningTeam) => (
    <LearningTeamsViewRowItem
      key={myTeam.teamId}
      myTeam={myTeam}
      navigation={navigation}
      horizontal={horizontal}
      itemContainerStyle={props.itemContainerStyle}
      onDeleteTeam={onDeleteTeam}
      refreshTeamsView={refreshTeams}
      onOpenTeamView={clearSearchState}
      onClickRequestToJoin={() => requestOwnerToJoin(myTeam.teamId ?? 0)}
    />
  );

  if (horizontal) {
    return (
      <DataFetchAndDisplayPattern
        {...list}
        refresh={undefined}
        showFetchingMessage={() => (
          <PlaceholderWidget widgetKey={DashboardWidgetKeys.MY_TEAMS} numberOfItems={4} />
        )}
        showOfflineNotAvailableMessage={() => <FailedCards horizontal retry={list.retry} />}
        // The dashboard hides the whole widget when the list is empty.
        showEmptyData={() => null}
        showData={() => (
          <View style={props.listContainerStyle}>
            <CardStrip
              contentStyle={[widgetStripStyle, styles.strip, props.listContentContainerStyle]}
              onRendered={props.onRendered}
              cards={items.map(renderTeam)}
            />
          </View>
        )}
      />
    );
  }

  const canAddTeam =
    isLoaded &&
    membershipStatus === MY_TEAMS &&
    searchText === '' &&
    !ApplicationSettingsHelper.disableTeamCreation;
  const showEmptyData = () => (
    <AppEmptyDataView
      isSVG
      icon={searchText ? SvgAssets.emptySearchResultsInTeams : SvgAssets.emptyResultsInTeams}
      width={EMPTY_VIEW_SVG_WIDTH}
      height={EMPTY_VIEW_SVG_HEIGHT}
      text={
        searchText
          ? fillTerms(team.showingResult_n, { totalResult: 0 })
          : fillTerms(team.emptyView.teamEmptyText)
      }
    />
  );
  return (
    <View style={[styles.page, props.listContainerStyle]}>
      {(searchText !== '' || !isEmpty) && (
        <SearchInputView
          ref={searchBox}
          value={searchText}
          placeholderText={fillTerms(team.searchTeamName)}
          showLoadingMask
          onSubmit={setSearchText}
          onClear={() => setSearchText('')}
          containerStyle={styles.search}
          testID="search-teams"
        />
      )}
      <DataFetchAndDisplayPattern
        {...list}
        error={undefined}
        refresh={searchText ? undefined : list.refresh}
        showFetchingMessage={() => (
          <PlaceholderWidget widgetKey={DashboardWidgetKeys.MY_TEAMS} numberOfItems={6} horizontal={false} />
        )}
        showEmptyData={showEmptyData}
        showData={() => (
          <List
            {...list}
            refresh={searchText ? undefined : list.refresh}
            keyExtractor={keyOf}
            renderItem={({ item }) => <View style={styles.cell}>{renderTeam(item)}</View>}
            numColumns={2}
            onEndReachedThreshold={0.5}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={styles.content}
          />
        )}
      />
      {canAddTeam && (
        <FloatingAppButton
          fontIcon
          source={ImageAssets.addSVG}
          size={22}
          tintColor={CurrentTheme.Theme.WHITE}
          onPress={navigateToAddTeamScreen}
          accessibilityLabel={fillTerms(team.createTeam)}
          testID="add-team"
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  search: { height: 44, marginHorizontal: 12, marginTop: 10, marginBottom: 4, borderRadius: 8 },
  content: { paddingHorizontal: 6, paddingTop: 4, paddingBottom: 70 },
  cell: { flexGrow: 1, padding: 6 },
  strip: { gap: 12, paddingVertical: 6 },
});
