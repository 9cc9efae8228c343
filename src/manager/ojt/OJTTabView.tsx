import {
  createMaterialTopTabNavigator,
  type MaterialTopTabBarProps,
} from '@react-navigation/material-top-tabs';
import { useEffect, useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { OJTType } from '../../models/evaluationKinds';
import { useHeaderSearch } from '../../shell/navigation/headers/useHeaderSearch';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { useOnNotification } from '../../shell/notifications/useOnNotification';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppDropdown } from '../../ui/AppDropdown';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { AppTabBar } from '../../ui/tabs/AppTabBar';
import { swipedTabs } from '../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../ui/tabs/tabPagerStyle';
import { OJTAPIHelper, type OJTCounts } from '../OJTAPIHelper';
import { OJTHelper } from './OJTHelper';
import { OJTListView } from './OJTListView';

const Tabs = createMaterialTopTabNavigator();

const TAB_WIDTH = 200;

const routeOf = (type: string) => `${RouteNames.OJT_TAB_VIEW}_${type}`;

const NoTrainings = ({ isHistory }: { isHistory: boolean }) => {
  const { ojtHistoryEmptyText, ojtEmptyText } = CurrentLanguage.Language.ojt;
  return (
    <AppEmptyDataView
      isSVG
      icon={SvgAssets.ojtEmptyView}
      width={EMPTY_VIEW_SVG_WIDTH}
      height={EMPTY_VIEW_SVG_HEIGHT}
      text={fillTerms(isHistory ? ojtHistoryEmptyText : ojtEmptyText)}
    />
  );
};

type Params = Partial<
  NonNullable<ScreenProps<'OJT_TAB_VIEW'>['route']['params']> &
    NonNullable<ScreenProps<'OJT_HISTORY'>['route']['params']>
>;

/** The on-the-job trainings that somebody conducts and takes; with `isHistory`, the completed ones. */
export function OJTTabView({ navigation, route }: ScreenProps<'OJT_TAB_VIEW'> | ScreenProps<'OJT_HISTORY'>) {
  const { ojtItem, isFromNotification, isHistory = false, ojtType } = (route.params ?? {}) as Params;
  const { ojt } = CurrentLanguage.Language;
  const { searchText } = useHeaderSearch(navigation, {
    title: isHistory ? ojt.history : fillTerms(ojt.ojtListTitle),
    isSubmitted: true,
    showBetaTag: ApplicationSettingsHelper.ojtConfiguration.isBeta,
  });
  const [chosen, setChosen] = useState(OJTHelper.showAllStatus);
  const picker = useRef<ModalBoxHandle>(null);
  const { height } = useWindowDimensions();

  const given = isHistory || isFromNotification ? undefined : ojtItem?.countData;
  const counts = useLoad({ key: ['ojtCounts', isHistory], load: OJTAPIHelper.ojtCount, isEnabled: !given });

  const tabs = useRef<MaterialTopTabBarProps>(null);
  /** True after a notification that finds this page open: it is about a training to take. */
  const isTakeWanted = useRef(false);
  useOnNotification('OJT_TAB_VIEW', () => {
    isTakeWanted.current = !isHistory && navigation.isFocused();
  });
  // The notification also reloads the page, so the tabs may not be there yet: try after each render.
  useEffect(() => {
    const take = routeOf(OJTType.TAKE);
    const areShown = given ?? counts.data;
    if (!isTakeWanted.current || !areShown || !tabs.current?.state.routeNames.includes(take)) return;
    isTakeWanted.current = false;
    tabs.current.navigation.navigate(take);
  });

  const showTabs = (data: OJTCounts) => {
    const items = OJTHelper.getOJTTabItems(data, isHistory);
    if (items.length === 0) return <NoTrainings isHistory={isHistory} />;
    const wanted = (isHistory ? ojtType : given && ojtItem?.ojtType) || OJTType.TAKE;
    const first = items.find(({ type }) => type === wanted) ?? items[0];
    return (
      <Tabs.Navigator
        initialRouteName={routeOf(first.type)}
        backBehavior="none"
        style={tabPagerStyle}
        {...swipedTabs}
        screenOptions={{ lazy: true, swipeEnabled: false }}
        tabBar={(bar) => {
          tabs.current = bar;
          return (
            <AppTabBar
              {...bar}
              showDropDown={!isHistory}
              onPressDropDown={() => picker.current?.open()}
              // Both titles together are wider than a phone, so the tab bar has to scroll.
              scrollEnabled={!isHistory && items.length > 1}
              scrollWidth={TAB_WIDTH}
            />
          );
        }}
      >
        {items.map((item) => (
          <Tabs.Screen key={item.type} name={routeOf(item.type)} options={{ title: item.title }}>
            {() => (
              <OJTListView
                ojtTabItem={item}
                navigation={navigation}
                searchText={searchText}
                status={isHistory ? OJTHelper.completedStatus : chosen}
                onClickHistory={(type) =>
                  navigateToScreen(navigation, RouteNames.OJT_HISTORY, { isHistory: true, ojtType: type })
                }
                isHistory={isHistory}
                ojtIdToExpand={ojtItem?.ojtId}
              />
            )}
          </Tabs.Screen>
        ))}
      </Tabs.Navigator>
    );
  };

  return (
    <View style={styles.screen}>
      {given ? (
        showTabs(given)
      ) : (
        <DataFetchAndDisplayPattern {...counts} showData={() => showTabs(counts.data!)} />
      )}
      {!isHistory && (
        <AppDropdown
          modalRef={picker}
          data={OJTHelper.ojtStatusDropdownOptions()}
          displayValueKey="label"
          idValueKey="index"
          activeId={chosen.index}
          onItemSelect={(option) => {
            setChosen(option);
            picker.current?.close();
          }}
          modalStyle={{ maxHeight: height * 0.8 }}
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
