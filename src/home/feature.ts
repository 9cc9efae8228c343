import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import type { Feature } from '../shell/registry';
import { homeHeader } from './headers';

export const home: Feature = {
  screens: {
    HOME_VIEW: { header: homeHeader },
  },
  drawerEntries: [
    {
      key: 'changeLanguage',
      order: 20,
      menu: 'dashboard',
      uniqueId: '1706004626084',
      title: ({ drawer }) => `${CurrentLanguage.languageKey.toUpperCase()}  ${drawer.changeLanguage}`,
      isVisible: () => AppHelper.canSupportVariableLanguages,
      popup: null,
    },
  ],
};
