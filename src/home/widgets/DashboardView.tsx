import { useIsFocused } from '@react-navigation/native';
import { memo, startTransition, useCallback, useRef, useState } from 'react';
import type { FlatListProps } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { AppEvents } from '../../core/events/AppEvents';
import { useAppEvent } from '../../core/events/useAppEvent';
import { DashboardWidgetKeys } from '../../core/settings/DashboardWidgetKeys';
import { CachedSkillHelper } from '../../models/CachedSkillHelper';
import type { ScreenProps } from '../../shell/registry';
import { AppView, AppViewTypes } from '../../ui/AppView';
import { FeatureType, type GenerateAutomationId, PageName } from '../../ui/automation';
import { useLater } from '../../ui/useLater';
import { withAutomationId } from '../../ui/withAutomationId';
import {
  DashboardCollapsibleView,
  type DashboardHandle,
  type DashboardItem,
} from '../dashboard/DashboardCollapsibleView';
import { MAIN_TAB_BAR_HEIGHT } from '../tabs/MainTabBarView';
import { readActionButton } from './button/actionButton';
import { BUTTON_REACH, CustomDashboardButton } from './button/CustomDashboardButton';
import { DashboardWidget } from './DashboardWidget';
import { getDashboardWidgets } from './dashboardWidgets';
import { doesListReport } from './SeenRow';
import { viewablityConfig } from './viewability';

interface DashboardViewProps extends ScreenProps {
  getAutomationIdPrefix?: GenerateAutomationId;
}

type VisibleItems = NonNullable<FlatListProps<DashboardItem>['onViewableItemsChanged']>;

/** How long to wait after a refresh until the rebuilt list can be scrolled, in milliseconds. */
const SCROLL_DELAY = 1050;

/**
 * Widgets that load without being seen. The one for live classes takes no room until a class is running, and
 * has to offer it wherever the learner has scrolled to.
 */
const firstWidgets: string[] = [DashboardWidgetKeys.LIVE_NOW];

/** Room below the last widget for the organisation's own button, which floats over the list. */
function getEndSpace(): number {
  if (!readActionButton()) return 0;
  const hasTabs = AppHelper.getUserScreenTabs().length > 1;
  return BUTTON_REACH + GAP - (hasTabs ? MAIN_TAB_BAR_HEIGHT : 0);
}
const GAP = 8;

const keyOf = ({ key }: DashboardItem) => key;

/**
 * The home of organisations with a dashboard: a list of widgets, each of which loads once it has been seen.
 */
const Dashboard = memo(function DashboardView(props: DashboardViewProps) {
  const { navigation, route, getAutomationIdPrefix } = props;
  const isFocused = useIsFocused();
  const frame = useRef<DashboardHandle>(null);
  const [widgetsToRender] = useState(getDashboardWidgets);
  const [endSpace] = useState(getEndSpace);
  const [dashboardKey, setDashboardKey] = useState(Date.now);
  const [onceViewedWidgets, setOnceViewedWidgets] = useState<string[]>(firstWidgets);

  // A transition, so that building the widgets doesn't interrupt scrolling.
  const addSeen = useCallback((keys: string[]) => {
    startTransition(() =>
      setOnceViewedWidgets((seen) => {
        const added = keys.filter((key) => !seen.includes(key));
        return added.length > 0 ? [...seen, ...added] : seen;
      }),
    );
  }, []);
  const onViewableItemsChanged = useCallback<VisibleItems>(
    ({ viewableItems }) => addSeen(viewableItems.map(({ item }) => item.key)),
    [addSeen],
  );

  const heights = useRef(new Map<string, number>());
  const [isBlank, setBlank] = useState(false);
  const onMeasure = useCallback(
    (measured: string, height: number) => {
      heights.current.set(measured, height);
      // Many widgets hide when they are empty.
      const isHidden = ({ key }: DashboardItem) =>
        key === DashboardWidgetKeys.LAST_EMPTY_WIDGET || heights.current.get(key) === 0;
      setBlank(widgetsToRender.every(isHidden));
    },
    [widgetsToRender],
  );

  const onRefresh = useCallback(() => {
    CachedSkillHelper.clearCache();
    AppEvents.fire('inappnotification:refresh');
    setOnceViewedWidgets(firstWidgets);
    setDashboardKey(Date.now());
  }, []);

  const later = useLater();
  useAppEvent('refreshDashboardView', onRefresh);
  useAppEvent('refeshCareerProgression', () => {
    onRefresh();
    const index = widgetsToRender.findIndex(({ key }) => key === DashboardWidgetKeys.MY_SKILLS);
    later(() => frame.current?.onScrollIndex(Math.max(0, index)), SCROLL_DELAY);
  });

  const renderDashboardWidget = useCallback(
    ({ item }: { item: DashboardItem }) => (
      <DashboardWidget
        item={item}
        hasBeenSeen={onceViewedWidgets.includes(item.key)}
        onSeen={addSeen}
        onMeasure={onMeasure}
        navigation={navigation}
        route={route}
        generateAutomationId={getAutomationIdPrefix}
      />
    ),
    [onceViewedWidgets, addSeen, onMeasure, navigation, route, getAutomationIdPrefix],
  );

  return (
    <AppView animate type={AppViewTypes.STACK_SCREEN}>
      <DashboardCollapsibleView
        ref={frame}
        dashboardKey={dashboardKey}
        onceViewedWidgets={onceViewedWidgets}
        widgetsToRender={widgetsToRender}
        isBlank={isBlank}
        renderDashboardWidget={renderDashboardWidget}
        getKeyExtractor={keyOf}
        endSpace={endSpace}
        refreshing={false}
        onRefresh={onRefresh}
        {...(doesListReport && { viewablityConfig, onViewableItemsChanged })}
        navigation={navigation}
        route={route}
        isFocused={isFocused}
      />
      <CustomDashboardButton navigation={navigation} />
    </AppView>
  );
});

export const DashboardView = withAutomationId(Dashboard, {
  featureName: FeatureType.DASHBOARD,
  pageName: PageName.HOME_VIEW,
});
