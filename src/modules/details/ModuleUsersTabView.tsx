import { useEffect } from 'react';
import { View } from 'react-native';
import { useAppEvent } from '../../core/events/useAppEvent';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_ICON_HEIGHT, EMPTY_VIEW_ICON_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { Module } from '../../models/module/Module';
import { AppText, TextType } from '../../ui/AppText';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern, LoadFailureView } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { LoadingState } from '../../ui/lists/LoadingState';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { usePagedList } from '../../ui/lists/usePagedList';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { getModuleAudience, LEARNERS_ON_A_PAGE, type LearnerRow } from './learnersRequests';

interface ModuleUsersTabViewProps {
  moduleData: Module;
  navigation: Navigation;
  /** If given, only these people are shown. */
  users?: readonly { userId: number | string }[];
  showOtherUserDetails?: boolean;
  showUserTitle?: boolean;
}

function Totals({ learners, completed }: { learners: number; completed: number }) {
  const { module, terms } = CurrentLanguage.Language;
  const isOne = learners === 1;
  const values = { usersCount: learners };
  return (
    <View style={styles.totals}>
      <View style={styles.half}>
        <AppText type={TextType.XXLBOLD} style={styles.figure}>
          {learners}
        </AppText>
        <AppText type={TextType.XSNORMAL} style={styles.explanation}>
          {fillTerms(isOne ? module.learnerIsText : module.learnerAreText)}
        </AppText>
      </View>
      <View style={styles.line} />
      <View style={styles.half}>
        <AppText type={TextType.XXLBOLD} style={styles.figure}>
          {completed}
        </AppText>
        <AppText type={TextType.XSNORMAL} style={styles.explanation}>
          {module.outOfText}
          <AppText type={TextType.XSBOLD} trimSpaces={false}>
            {fillTerms(isOne ? module.learnerHasText : module.learnerHaveText, values)}
          </AppText>
          {module.completedThisText}
          {fillTerms(terms.module)}
        </AppText>
      </View>
    </View>
  );
}

const UserRow = ({ userDisplayName }: LearnerRow) => (
  <View style={styles.user}>
    <UserProfileImage name={userDisplayName} size={50} textType={TextType.BOLD} />
    <AppText type={TextType.BOLD} numberOfLines={1} style={styles.name}>
      {userDisplayName}
    </AppText>
  </View>
);

const Separator = () => <View style={styles.separator} />;
const keyOf = ({ userId }: LearnerRow) => String(userId);
const draw = ({ item }: { item: LearnerRow }) => <UserRow {...item} />;

/** Lists the learners of a module. */
export function ModuleUsersTabView(props: ModuleUsersTabViewProps) {
  const { moduleData, navigation, users, showOtherUserDetails = true, showUserTitle = true } = props;
  const isSelection = users !== undefined;
  const list = usePagedList<LearnerRow>({
    key: ['moduleAudience', moduleData.moduleId, isSelection],
    loadPage: async ({ offset }) => {
      // The given people may be anywhere among thousands of learners.
      const count = isSelection && offset > 0 ? 100 : LEARNERS_ON_A_PAGE;
      const items = await getModuleAudience(moduleData.moduleId, offset, count);
      return { items, totalCount: items[0]?.totalCount };
    },
    pageSize: LEARNERS_ON_A_PAGE,
    getId: keyOf,
  });
  // Reload at once, even behind another tab: this tab's label shows the number of learners.
  useAppEvent('refreshLearners', () => void list.refreshInPlace());
  const showOwnEnrolment = (moduleId: number) => {
    if (moduleId === moduleData.moduleId) void list.refreshInPlace();
  };
  useAppEvent('enrolledInModule', showOwnEnrolment);
  useAppEvent('removeUnEnrolledModule', ({ moduleId }) => showOwnEnrolment(moduleId));

  const wanted = users && new Set(users.map(({ userId }) => String(userId)));
  const shown = wanted ? list.items.filter((learner) => wanted.has(keyOf(learner))) : list.items;
  const total = wanted ? shown.length : Math.max(list.totalCount ?? 0, list.items.length);

  const isLoaded = list.loadingState !== LoadingState.FETCHING;
  useEffect(() => {
    if (isLoaded) navigation.setParams({ learnersCount: total });
  }, [isLoaded, total, navigation]);

  // The given `users` may be on any page, so pages are loaded until all of them are found.
  const { loadNextPage } = list;
  const isSearching = wanted !== undefined && wanted.size > shown.length && list.hasMore;
  useEffect(() => {
    if (isSearching) loadNextPage();
  }, [isSearching, loadNextPage]);

  const { module } = CurrentLanguage.Language;
  const placeholder = () => (
    <PlaceholderWidget widgetKey={PlaceholderWidgetKeys.NOTIFICATION} numberOfItems={12} horizontal={false} />
  );
  const nobody = () => (
    <AppEmptyDataView
      isSVG
      icon={SvgAssets.usersEmptyVIEW}
      width={EMPTY_VIEW_ICON_WIDTH}
      height={EMPTY_VIEW_ICON_HEIGHT}
      text={fillTerms(module.emptyView.noLearnersText)}
    />
  );
  const learners = () => (
    <List
      {...list}
      items={shown}
      // Once all given people are found, their short list would ask for all other learners, too.
      loadNextPage={wanted ? undefined : loadNextPage}
      areRowsReused
      keyExtractor={keyOf}
      renderItem={draw}
      ItemSeparatorComponent={Separator}
      ListHeaderComponent={
        <>
          {showOtherUserDetails && <Totals learners={total} completed={moduleData.completedLearnersCount} />}
          {showUserTitle && (
            <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.title}>
              {module.usersText}
            </AppText>
          )}
          <Separator />
        </>
      }
    />
  );
  return (
    <View style={styles.tab}>
      <DataFetchAndDisplayPattern
        {...list}
        showFetchingMessage={placeholder}
        showEmptyData={nobody}
        showData={() => {
          if (shown.length > 0) return learners();
          if (list.hasNextPageFailed && !list.isLoadingNextPage) {
            return <LoadFailureView retry={list.retryNextPage} error={list.error} />;
          }
          return isSearching ? placeholder() : nobody();
        }}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tab: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  totals: { flexDirection: 'row', paddingVertical: 16 },
  half: { flex: 1, alignItems: 'center', paddingHorizontal: 12 },
  line: { width: 1, backgroundColor: Theme.SILVER },
  figure: { color: Theme.PRIMARYCOLOR },
  explanation: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
  title: { paddingHorizontal: 16, paddingBottom: 12, color: Theme.TEXTCOLOR },
  separator: { height: 1, backgroundColor: Theme.NOTIFICATIONBORDER },
  user: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10, paddingHorizontal: 16 },
  name: { flex: 1, color: Theme.TEXTCOLOR },
});
