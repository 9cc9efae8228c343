import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../core/theme/CommonStyles';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../ui/automation';
import { FailedCards, LoadingCards } from '../../ui/cards/CardPlaceholders';
import { useStrip } from '../../ui/cards/useStrip';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../ui/lists/useTrackLoadingTime';
import { stripHeight } from '../cards/stripStyles';
import { ExploreModulesDataHelper } from './ExploreModulesDataHelper';
import { WidgetModules } from './WidgetModules';

const MAX_IN_STRIP = 10;

interface TrendingModulesWidgetProps {
  navigation: Navigation;
  title?: string;
  /** Whether the cards form a strip on the dashboard; otherwise all of them fill a page. */
  horizontal?: boolean;
  generateAutomationId?: GenerateAutomationId;
  logInfo?: Record<string, any>;
}

/** The modules that many people in the organisation are enrolling in. */
export function TrendingModulesWidget(props: TrendingModulesWidgetProps) {
  const { navigation, title, horizontal = true, generateAutomationId, logInfo } = props;
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const strip = useStrip();
  const height = horizontal ? stripHeight() : undefined;
  const load = useLoad({
    key: ['trendingModules', horizontal],
    load: async () => {
      if (horizontal) startTrackLoadingTime();
      const { modulesToExplore, serviceUrl } = await ExploreModulesDataHelper.retrieveTrendingModules();
      if (!horizontal) return modulesToExplore;
      endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } });
      return modulesToExplore.slice(0, MAX_IN_STRIP);
    },
  });
  useRefreshEvents(['refreshOutdated'], load.refresh);

  const { trendingModulesTitle } = CurrentLanguage.Language.module;
  const showAll = () =>
    navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
      key: MaxedSingleWidgetViewKeys.TRENDING_MODULES,
      title: fillTerms(trendingModulesTitle),
    });
  const header = horizontal && (
    <DashboardWidgetHeaderView
      title={fillTerms(title || trendingModulesTitle)}
      showCount={false}
      showRightSideButton={Boolean(load.data?.length)}
      onRightButtonPress={showAll}
      onTitlePress={strip.showFirstCard}
      id={ComponentType.TRENDING_MODULES_WIDGET}
      generateAutomationId={generateAutomationId}
    />
  );

  return (
    <DataFetchAndDisplayPattern
      {...load}
      showFetchingMessage={() => (
        <>
          {header}
          <LoadingCards horizontal={horizontal} height={height} />
        </>
      )}
      showOfflineNotAvailableMessage={() => (
        <>
          {header}
          <FailedCards horizontal={horizontal} height={height} retry={load.retry} />
        </>
      )}
      showEmptyData={() => (horizontal ? null : <AppEmptyDataView />)}
      showData={() => (
        <View
          style={[styles.widget, !horizontal && styles.page]}
          {...automationProps(generateAutomationId?.('1706092929125', ComponentType.TRENDING_MODULES_WIDGET))}
        >
          {header}
          <WidgetModules
            modules={load.data ?? []}
            navigation={navigation}
            updateModuleModel={false}
            horizontal={horizontal}
            onRendered={strip.onRendered}
          />
        </View>
      )}
    />
  );
}

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN },
  page: { flex: 1, marginBottom: 0 },
});
