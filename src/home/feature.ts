import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import type { Feature } from '../shell/registry';
import { homeHeader } from './headers';
import { homeTabs } from './tabs/homeTabs';
import { mainTabs } from './tabs/mainTabs';

export const home: Feature = {
  screens: {
    HOME_VIEW: {
      load: async () => (await import('./tabs/MainTabNavigator')).MainTabNavigator,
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
  views: {
    HomeViewModals: async () => (await import('./popups/HomeViewModals')).HomeViewModals,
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
