import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { useEffect, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { containsText } from '../../core/lib/containsText';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontFamily, FontSizes } from '../../core/theme/fonts';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { AppTabBar } from '../../ui/tabs/AppTabBar';
import { swipedTabs } from '../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../ui/tabs/tabPagerStyle';
import { splitJourneyByType } from '../journeyRules';
import { JourneyVerticalListView } from './JourneyVerticalListView';
import { useCanEnrol, useJourneys } from './useJourneys';

const Tabs = createMaterialTopTabNavigator();

/** All journeys of the learner, with a search by name. */
export function JourneyTabView({ navigation }: ScreenProps<'JOURNEY_TAB_VIEW'>) {
  const load = useJourneys('page');
  const isSelfEnrolAvailable = useCanEnrol() === true;
  const [searchText, setSearchText] = useState('');
  const { common, journey } = CurrentLanguage.Language;
  const hasJourneys = (load.data?.length ?? 0) > 0;

  // biome-ignore lint/correctness/useExhaustiveDependencies: the header only changes with `hasJourneys`
  useEffect(() => {
    navigation.setParams({
      title: fillTerms(journey.title),
      enableSearch: hasJourneys,
      onChangeText: setSearchText,
      clearSearch: () => setSearchText(''),
    });
  }, [hasJourneys]);

  const all = load.data ?? [];
  const [standard, adaptive] = splitJourneyByType(all.filter(({ name }) => containsText(name, searchText)));
  const renderList = (isStandardJourney: boolean) => (
    <JourneyVerticalListView
      navigation={navigation}
      isStandardJourney={isStandardJourney}
      journeys={isStandardJourney ? standard : adaptive}
      isSelfEnrolAvailable={isSelfEnrolAvailable}
      isNarrowed={searchText !== ''}
      refresh={load.refresh}
      isRefreshing={load.isRefreshing}
    />
  );
  const renderTabs = () => (
    <Tabs.Navigator
      backBehavior="none"
      style={tabPagerStyle}
      {...swipedTabs}
      screenOptions={{ lazy: true, sceneStyle: { backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR } }}
      tabBar={(bar) => (
        <AppTabBar {...bar} style={styles.tab} labelStyle={styles.label} tabBarContainerStyle={styles.bar} />
      )}
    >
      <Tabs.Screen
        name={`${RouteNames.STANDARD_JOURNEY_TAB_ITEM}_Standard`}
        options={{ title: fillTerms(journey.standardJourney) }}
      >
        {() => renderList(true)}
      </Tabs.Screen>
      <Tabs.Screen
        name={`${RouteNames.STANDARD_JOURNEY_TAB_ITEM}_Adaptive`}
        options={{ title: fillTerms(journey.personalisedJourney) }}
      >
        {() => renderList(false)}
      </Tabs.Screen>
    </Tabs.Navigator>
  );
  const show = () =>
    ApplicationSettingsHelper.isAdaptiveJourneyEnabled
      ? renderTabs()
      : renderList(splitJourneyByType(all)[0].length > 0);

  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={undefined}
      showFetchingMessage={() => <LoadingMask text={common.fetchingView.loadingText} />}
      showEmptyData={show}
      showData={show}
    />
  );
}

const styles = AppStyleSheet.create({
  tab: { minWidth: 130 },
  label: { fontFamily: FontFamily.SEMIBOLD, fontSize: FontSizes.NORMAL, textAlign: 'center' },
  bar: {
    borderBottomWidth: 1,
    borderBottomColor: CurrentTheme.Theme.GREY2,
    backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR,
  },
});
