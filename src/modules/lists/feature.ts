import { AppHelper } from '../../core/AppHelper';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import type { CustomList } from './custom/requests';
import type { CustomTodo } from './todo/requests';

const loadTrending = async () => (await import('./TrendingModulesWidget')).TrendingModulesWidget;
const loadRecommended = async () =>
  (await import('./RecommendationModulesWidget')).RecommendationModulesWidget;

const loadCompleted = async () =>
  (await import('./completed/CompletedModuleListView')).CompletedModuleListView;
const loadCustomList = async () => (await import('./custom/CustomModuleWidget')).CustomModuleWidget;

const loadTodo = async () => (await import('./todo/MyTodoListingView')).MyTodoListingView;
const loadTodoWidget = async () => (await import('./todo/MyTodoWidget')).MyTodoWidget;

declare module '../../shell/routes' {
  interface FullScreenWidgetParams extends CustomTodo, Partial<CustomList> {
    horizontal?: boolean;
    /** The chosen category of recommendations. */
    selectedRecommendedTitleId?: number;
    udfId?: number;
  }
}

/** Lists of modules: to do, trending, recommended, completed, and downloaded for offline use. */
export const moduleLists: Feature = {
  screens: {
    OFFLINE_VIEW: {
      isColumn: true,
      load: async () => (await import('./offline/OfflineView')).OfflineView,
      header: stackHeader({ text: ({ drawer }) => drawer.moduleTitle }),
    },
  },
  widgets: {
    todo: { load: loadTodoWidget },
    customtodo: { load: loadTodoWidget, props: { customtodo: true } },
    continueLearning: {
      load: async () => (await import('./ContinueLearningModulesWidget')).ContinueLearningModulesWidget,
    },
    trending: { load: loadTrending },
    recommended: { load: loadRecommended },
    customModulesCount: { load: loadCustomList },
  },
  fullScreenWidgets: {
    [MaxedSingleWidgetViewKeys.TODO]: { load: loadTodo, takesParams: true },
    [MaxedSingleWidgetViewKeys.TRENDING_MODULES]: { load: loadTrending, props: { horizontal: false } },
    [MaxedSingleWidgetViewKeys.RECOMMENDED_MODULES]: {
      load: loadRecommended,
      takesParams: true,
      props: { horizontal: false },
    },
    [MaxedSingleWidgetViewKeys.COMPLETED_MODULES]: { load: loadCompleted },
    [MaxedSingleWidgetViewKeys.CUSTOM_MODULE_WIDGET]: {
      load: loadCustomList,
      takesParams: true,
      props: { horizontal: false },
    },
  },
  mainTabs: {
    MY_MODULES_TAB_TRIGGER: {
      isColumn: true,
      load: loadTodo,
      order: 70,
      label: ({ drawer }) => drawer.moduleTitle,
      icon: { focused: 'modulesFilled', unfocused: 'modulesSVG', size: 22 },
      uniqueId: '1705993174662',
    },
  },
  homeTabs: {
    MODULE_TAB_ITEM: { load: loadTodo, order: 40, label: ({ drawer }) => drawer.moduleTitle },
    COMPLETED_MODULE_TAB_ITEM: {
      load: loadCompleted,
      order: 70,
      label: ({ module }, count) => `${module.completedModulesWithCount} ${count}`,
    },
  },
  drawerEntries: [
    {
      key: 'Modules',
      order: 30,
      menu: 'tabs',
      title: ({ drawer }) => drawer.moduleTitle,
      isVisible: () => AppHelper.isTabAvailable('myModuleEnabled'),
      path: ['HOME_VIEW', 'HOME_TAB_TRIGGER', 'MODULE_TAB_ITEM'],
      widget: MaxedSingleWidgetViewKeys.TODO,
    },
    {
      key: 'Explore',
      order: 40,
      menu: 'tabs',
      title: ({ drawer }) => drawer.exploreTitle,
      isVisible: () => AppHelper.isExploreAvailable(),
      path: ['HOME_VIEW', 'HOME_TAB_TRIGGER', 'EXPLORE_TAB_ITEM'],
      widget: MaxedSingleWidgetViewKeys.EXPLORE,
    },
    {
      key: 'Completed',
      order: 50,
      menu: 'tabs',
      title: ({ drawer }) => drawer.completedModulesTitle,
      isVisible: () => AppHelper.isTabAvailable('myCompletedModuleEnabled'),
      path: ['HOME_VIEW', 'HOME_TAB_TRIGGER', 'COMPLETED_MODULE_TAB_ITEM'],
      widget: MaxedSingleWidgetViewKeys.COMPLETED_MODULES,
    },
  ],
};
