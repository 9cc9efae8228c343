import type { ReactElement } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { DASHBOARD_BOTTOM_MARGIN } from '../../../core/theme/CommonStyles';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import type { LearnerModule } from '../../../models/module/LearnerModule';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { MaxedSingleWidgetViewKeys } from '../../../shell/widgets/MaxedSingleWidgetViewKeys';
import { automationProps, ComponentType, type GenerateAutomationId } from '../../../ui/automation';
import { FailedCards, LoadingCards } from '../../../ui/cards/CardPlaceholders';
import { CardStrip } from '../../../ui/cards/CardStrip';
import { gridColumns } from '../../../ui/cards/gridColumns';
import { useStrip } from '../../../ui/cards/useStrip';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { DashboardWidgetHeaderView } from '../../../ui/lists/DashboardWidgetHeaderView';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { List, type ListProps } from '../../../ui/lists/List';
import type { LoadingState } from '../../../ui/lists/LoadingState';
import { useLoad } from '../../../ui/lists/useLoad';
import { usePagedList } from '../../../ui/lists/usePagedList';
import { useRefreshEvents } from '../../../ui/lists/useRefreshEvents';
import { useTrackLoadingTime } from '../../../ui/lists/useTrackLoadingTime';
import { ExploreModuleItemView } from '../../cards/ExploreModuleItemView';
import { ModuleDetailsRow } from '../../cards/ModuleDetailsRow';
import { stripStyles } from '../../cards/stripStyles';
import { openPendingModule } from './openPendingModule';
import {
  type CustomList,
  getCustomModuleWidgetModules,
  getCustomTodoModules,
  isPaged,
  PAGE_SIZE,
} from './requests';

interface CustomModuleWidgetProps extends CustomList {
  navigation: Navigation;
  title?: string;
  /** Whether the modules form a strip on the dashboard; otherwise the whole list fills a page. */
  horizontal?: boolean;
  logInfo?: Record<string, any>;
  generateAutomationId?: GenerateAutomationId;
}

type Rows = Omit<ListProps<LearnerModule>, 'items' | 'renderItem' | 'keyExtractor'>;

interface ModuleListProps {
  widget: CustomModuleWidgetProps;
  load: Rows & { loadingState: LoadingState; retry: () => void; refresh: () => void };
  modules: LearnerModule[];
  totalCount: number;
  renderModule: (module: LearnerModule) => ReactElement;
}

const keyOf = ({ moduleId }: LearnerModule) => String(moduleId);

function ModuleList({ widget, load, modules, totalCount, renderModule }: ModuleListProps) {
  const { navigation, url, params, apiCallType, horizontal = false, generateAutomationId } = widget;
  const strip = useStrip();
  const title = fillTerms(widget.title || CurrentLanguage.Language.drawer.moduleTitle);
  const hasPages = isPaged(widget);
  const showAll = () =>
    navigateToScreen(navigation, RouteNames.MAXED_SINGLE_WIDGET_VIEW, {
      key: MaxedSingleWidgetViewKeys.CUSTOM_MODULE_WIDGET,
      url,
      params,
      apiCallType,
      horizontal,
      title,
    });
  const frame = (content: ReactElement) => (
    <View
      style={[styles.widget, !horizontal && styles.page]}
      {...automationProps(generateAutomationId?.('1706091955088', ComponentType.CUSTOM_MODULES_WIDGET))}
    >
      {horizontal && (
        <DashboardWidgetHeaderView
          title={title}
          count={totalCount}
          showRightSideButton={hasPages}
          onRightButtonPress={showAll}
          onTitlePress={strip.showFirstCard}
          id={ComponentType.CUSTOM_MODULES_WIDGET}
          generateAutomationId={generateAutomationId}
        />
      )}
      {content}
    </View>
  );

  return (
    <DataFetchAndDisplayPattern
      {...load}
      refresh={horizontal ? undefined : load.refresh}
      showFetchingMessage={() => frame(<LoadingCards horizontal={horizontal} />)}
      showOfflineNotAvailableMessage={() => frame(<FailedCards horizontal={horizontal} retry={load.retry} />)}
      showEmptyData={() => (horizontal ? null : <AppEmptyDataView />)}
      showData={() =>
        frame(
          horizontal ? (
            <CardStrip
              contentStyle={hasPages ? stripStyles.content : styles.rows}
              onRendered={strip.onRendered}
              // The page with the whole list shares this cache, so there may be more modules than the strip
              // should show.
              cards={(hasPages ? modules.slice(0, PAGE_SIZE) : modules).map(renderModule)}
            />
          ) : (
            <List
              {...load}
              items={modules}
              keyExtractor={keyOf}
              renderItem={({ item }) => renderModule(item)}
              numColumns={hasPages ? gridColumns() : 1}
              onEndReachedThreshold={0.7}
              nextPageText={CurrentLanguage.Language.module.fetchingView.toListLoading}
              showsVerticalScrollIndicator={false}
              contentContainerStyle={hasPages ? styles.grid : styles.list}
            />
          ),
        )
      }
    />
  );
}

const questionOf = ({ url, params }: CustomList) => [AppHelper.getAppUser().userId, url, params];

function PagedModules(widget: CustomModuleWidgetProps) {
  const { navigation, logInfo, horizontal } = widget;
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const {
    items,
    totalCount = 0,
    ...load
  } = usePagedList({
    key: ['customModules', ...questionOf(widget)],
    loadPage: async ({ page }) => {
      startTrackLoadingTime();
      const reply = await getCustomModuleWidgetModules(widget, (page - 1) * PAGE_SIZE);
      if (logInfo) endTrackLoadingTime({ ...logInfo });
      return reply;
    },
    pageSize: PAGE_SIZE,
    getId: keyOf,
  });
  // The page with the whole list may have left many pages in the cache that it shares with the strip.
  const reload = horizontal ? load.refresh : load.refreshInPlace;
  useRefreshEvents(['refreshCustomModules'], reload);
  // If one module names an activity, all cards get a line for it, so that they have the same height.
  const hasActivityNames = items.some(({ matchedActivityName }) => matchedActivityName);
  return (
    <ModuleList
      widget={widget}
      load={load}
      modules={items}
      totalCount={totalCount}
      renderModule={(module) => (
        <ExploreModuleItemView
          key={keyOf(module)}
          moduleData={module}
          navigation={navigation}
          canShowActivityName={hasActivityNames}
          canShowSkillName
          scrollTypeHorizontal={horizontal ?? false}
          containerStyle={horizontal ? stripStyles.card : stripStyles.cell}
          onModuleItemClose={() => void reload()}
        />
      )}
    />
  );
}

function PendingModules(widget: CustomModuleWidgetProps) {
  const { navigation, logInfo } = widget;
  const { startTrackLoadingTime, endTrackLoadingTime } = useTrackLoadingTime();
  const { data, ...load } = useLoad({
    key: ['customTodo', ...questionOf(widget)],
    load: async () => {
      startTrackLoadingTime();
      const { serviceUrl, ...reply } = await getCustomTodoModules(widget);
      if (logInfo) endTrackLoadingTime({ ...logInfo, additionalData: { serviceUrl } });
      return reply;
    },
    isEmpty: ({ items }) => items.length === 0,
  });
  useRefreshEvents(['refreshCustomModules'], load.refresh);
  return (
    <ModuleList
      widget={widget}
      load={load}
      modules={data?.items ?? []}
      totalCount={data?.totalCount ?? 0}
      renderModule={(module) => (
        <ModuleDetailsRow
          key={keyOf(module)}
          rowData={module}
          toIncludeSkillName
          showDueInfo
          showUnEnrollButton={module.canShowUnenroll()}
          fromDashboard
          onPress={() => openPendingModule(module, navigation, load.refresh)}
        />
      )}
    />
  );
}

/** A list of modules that the organisation has set up itself. On the dashboard, an empty list is hidden. */
export const CustomModuleWidget = (props: CustomModuleWidgetProps) =>
  isPaged(props) ? <PagedModules {...props} /> : <PendingModules {...props} />;

const styles = AppStyleSheet.create({
  widget: { marginBottom: DASHBOARD_BOTTOM_MARGIN, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  page: { flex: 1, marginBottom: 0 },
  rows: { gap: 13, paddingTop: 5, paddingHorizontal: 16 },
  // No padding at the sides: the cards divide the whole width between them.
  grid: { paddingVertical: 6 },
  list: { padding: 10 },
});
