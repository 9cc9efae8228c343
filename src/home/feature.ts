import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import type { Feature } from '../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../shell/widgets/MaxedSingleWidgetViewKeys';
import { homeHeader } from './headers';
import { homeTabs } from './tabs/homeTabs';
import { MainTabNavigator } from './tabs/MainTabNavigator';
import { mainTabs } from './tabs/mainTabs';

declare module '../core/events/events' {
  interface Events {
    navigateToSkillDetailsView: [skill: { skillId: number }];
    onCacheRefreshClick: [];
  }
}

/**
 * The signed-in home with its header, tabs and pop-ups. Parts that every home shows are imported statically,
 * so that they load as one file.
 */
export const home: Feature = {
  screens: {
    HOME_VIEW: {
      load: async () => MainTabNavigator,
      header: homeHeader,
    },
  },
  mainTabs,
  homeTabs,
  widgets: {
    creatorEconomy: {
      load: async () => (await import('./dashboard/CreatorEconomyWidget')).CreatorEconomyWidget,
    },
  },
  fullScreenWidgets: {
    [MaxedSingleWidgetViewKeys.EXPLORE]: {
      load: async () => (await import('./explore/MyExplorerView')).MyExplorerView,
    },
  },
  overlays: {
    enrolledReportees: async () =>
      (await import('./popups/EnrolledReporteesOverlay')).EnrolledReporteesOverlay,
  },
  gallery: async () => (await import('./popups/gallerySection')).homePopups,
  drawerEntries: [
    {
      key: 'changeLanguage',
      order: 20,
      menu: 'dashboard',
      uniqueId: '1706004626084',
      title: ({ drawer }) => `${CurrentLanguage.languageKey.toUpperCase()}  ${drawer.changeLanguage}`,
      isVisible: () => AppHelper.canSupportVariableLanguages,
      popup: async () => (await import('./popups/LanguagePickerModal')).LanguagePickerModal,
    },
  ],
};
