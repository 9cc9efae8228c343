import { useIsFocused } from '@react-navigation/native';
import { type ReactNode, type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import type Animated from 'react-native-reanimated';
import { AppHelper } from '../../core/AppHelper';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms, isolated } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { moduleCountText } from '../../modules/cards/moduleCountText';
import { HeaderBack } from '../../shell/navigation/headers/HeaderBack';
import { replaceCurrentScreenWithHomeView } from '../../shell/navigation/NavigationHelper';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { useOnNotification } from '../../shell/notifications/useOnNotification';
import type { ScreenProps } from '../../shell/registry';
import { ClearPage } from '../../ui/bottomPadding';
import { Column } from '../../ui/Column';
import { readingColumn } from '../../ui/columns';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { PlaceholderWidget } from '../../ui/lists/placeholders/PlaceholderWidget';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { BarStyle, StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { AppTab } from '../../ui/tabs/AppTab';
import { useBackPress } from '../../ui/useBackPress';
import { useInsets } from '../../ui/useInsets';
import { useSidePadding } from '../../ui/useSidePadding';
import { AppCollapsibleHeader } from '../AppCollapsibleHeader';
import { PaidSkillButton } from '../PaidSkillButton';
import { UnenrolLink } from '../UnenrolLink';
import { getSkillDetailsById, type SkillSummary } from './requests';
import { hasExploreTab, SkillTab, skillTabs } from './skillTabs';

type PanelReference = RefObject<ModalBoxHandle | null>;

/** For example "Safety | Safe at work | 12 modules". */
function summaryOf({ skill, modulesCount }: SkillSummary): string {
  const parts = [skill?.programCategoryName, skill?.programName, moduleCountText(modulesCount)];
  return parts.filter(Boolean).map(isolated).join(' | ');
}

const idleBar = { showFilter: false, filterCount: 0, sortDisplay: '' };

/** The state of the filter bar at the bottom of the page, which the open tab reports through `reports`. */
function useFilterBar() {
  const [bar, setBar] = useState(idleBar);
  const filters = useRef<PanelReference>(null);
  const sorts = useRef<PanelReference>(null);
  const report = (change: Partial<typeof idleBar>) => setBar((held) => ({ ...held, ...change }));
  return {
    ...bar,
    openFilters: () => filters.current?.current?.open(),
    openSorts: () => sorts.current?.current?.open(),
    clear: () => setBar(idleBar),
    reports: {
      setFilterRef: (reference: PanelReference) => {
        filters.current = reference;
      },
      setSortRef: (reference: PanelReference) => {
        sorts.current = reference;
      },
      setFilterCount: (filterCount: number) => report({ filterCount }),
      setSortDisplay: (sortDisplay: string) => report({ sortDisplay }),
      showFilter: (showFilter: boolean) => report({ showFilter }),
    },
  };
}

function SkillPage({ navigation, route }: ScreenProps<'SKILL_SCREEN_VIEW'>) {
  const { skillId, isDeepLinking = false } = route.params ?? {};
  const load = useLoad({
    key: ['skillScreen', skillId],
    load: () => getSkillDetailsById(skillId ?? ''),
    isEmpty: ({ skill }) => !skill,
  });
  useRefreshEvents(['updateSkillProgress'], load.refresh);
  useOnNotification('DETAILED_SKILL_VIEW', load.refresh);
  const details = load.data;
  const skill = details?.skill;

  const [tab, setTab] = useState<number | null>(null);
  // A skill without modules opens on the explore tab.
  const firstTab = details && !details.modulesCount && hasExploreTab() ? SkillTab.EXPLORE : SkillTab.INFO;
  const tabIndex = tab ?? firstTab;
  // Remember the first tab: if the skill gets modules later, the learner must not be moved to another one.
  if (skill && tab === null) setTab(firstTab);
  const [navigateToExplore, setNavigateToExplore] = useState(false);
  const [addBuzzButton, setAddBuzzButton] = useState<(() => ReactNode) | null>(null);
  const bar = useFilterBar();
  const page = useRef<Animated.ScrollView>(null);
  const changeTab = (index: number) => {
    setNavigateToExplore(false);
    if (index === tabIndex) return;
    setTab(index);
    // These were reported by the tab that is now closed.
    bar.clear();
    setAddBuzzButton(null);
  };

  const goHome = () => replaceCurrentScreenWithHomeView(navigation);
  const leave = () => (isDeepLinking ? goHome() : navigation.goBack());
  const isFocused = useIsFocused();
  useBackPress(() => {
    if (isDeepLinking) goHome();
    return isDeepLinking;
  }, isFocused);

  const showSkillGone = useEffectEvent(() => {
    AppAlert.show({
      message: fillTerms(CurrentLanguage.Language.module.skillRemovedMessage),
      positiveText: CurrentLanguage.Language.common.okButton,
      onPositive: goHome,
    });
    fireRefreshEvents('changedSkills');
  });
  const isGone = details !== undefined && !skill;
  const isTold = useRef(false);
  useEffect(() => {
    if (!isGone || !isFocused || isTold.current) return;
    isTold.current = true;
    showSkillGone();
  }, [isGone, isFocused]);

  const insets = useInsets();
  const sidePadding = useSidePadding();
  const canLeave = Boolean(AppHelper.getAppUser()?.isSelfServiceEnabled() && details?.isSelfEnrolled);
  const showData = () => (
    <>
      <View style={styles.track}>
        <View style={[styles.progress, { width: `${details?.completionPercentage ?? 0}%` }]} />
      </View>
      <Column style={CommonStyles.flex}>
        <AppTab
          initialIndex={tabIndex}
          navigateToExplore={navigateToExplore}
          onChange={changeTab}
          tabs={skillTabs({
            ...bar.reports,
            skill: skill!,
            navigation,
            onClickExplore: hasExploreTab() ? () => setNavigateToExplore(true) : undefined,
            setAddBuzzButton: (renderer) => setAddBuzzButton(() => renderer),
            scrollToTop: () => page.current?.scrollTo({ y: 0, animated: true }),
          })}
        />
      </Column>
    </>
  );

  return (
    <ClearPage style={[styles.page, { paddingBottom: insets.bottom, ...sidePadding }]}>
      <StatusBarConfiguration translucent barStyle={BarStyle.LIGHT} />
      <AppCollapsibleHeader
        scrollRef={page}
        image={skill?.imageUrl ?? ''}
        title={skill?.name ?? ''}
        description={details && skill ? summaryOf(details) : ''}
        headerLeft={<HeaderBack onPress={leave} tint={CurrentTheme.Theme.WHITE} />}
        headerRight={skill && <PaidSkillButton skillId={skill.skillId} navigation={navigation} />}
        showUnEnrollButton={canLeave}
        extraButton={
          <UnenrolLink
            skillId={skill?.skillId ?? 0}
            roleName={details?.userSkillRoleName ?? ''}
            onLeft={() => closeOwnScreen(navigation)}
          />
        }
        showsVerticalScrollIndicator={tabIndex === SkillTab.EXPLORE}
        hasOwnScroll={tabIndex === SkillTab.EXPLORE && ApplicationSettingsHelper.isLumettaSearchEnabled}
      >
        <DataFetchAndDisplayPattern
          loadingState={load.loadingState}
          retry={load.retry}
          error={load.error}
          showFetchingMessage={() => (
            <Column>
              <PlaceholderWidget widgetKey={DashboardWidgetKeys.TODO} horizontal={false} numberOfItems={6} />
            </Column>
          )}
          showEmptyData={() => (
            <AppEmptyDataView text={fillTerms(CurrentLanguage.Language.module.emptyView.skillEmptyView)} />
          )}
          showData={showData}
        />
      </AppCollapsibleHeader>
      {tabIndex !== SkillTab.BUZZ && bar.showFilter && (
        <FilterSortButton
          showSort={tabIndex === SkillTab.INFO}
          filterCount={bar.filterCount}
          sortBy={bar.sortDisplay}
          onPressSortButton={bar.openSorts}
          onPressFilterButton={bar.openFilters}
          containerStyle={readingColumn}
          testID="skill-filter-bar"
        />
      )}
      {tabIndex === SkillTab.BUZZ && (
        <View style={[styles.floating, { bottom: insets.bottom }]}>{addBuzzButton?.()}</View>
      )}
    </ClearPage>
  );
}

/** The page of one skill. With the key, a link to another skill starts from scratch. */
export const SkillScreenView = (props: ScreenProps<'SKILL_SCREEN_VIEW'>) => (
  <SkillPage key={props.route.params?.skillId} {...props} />
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  // Absolute positions ignore the page's padding, so `bottom` is set where this style is used.
  floating: { position: 'absolute', top: 0, start: 0, end: 0, pointerEvents: 'box-none' },
  track: { height: 5, backgroundColor: Theme.LIGHTGREY },
  progress: { height: '100%', backgroundColor: Theme.ACCENTCOLOR },
});
