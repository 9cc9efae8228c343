import type { Feature } from '../../shell/registry';
import { HomeTabView } from './HomeTabView';

export const mainTabs: Feature['mainTabs'] = {
  HOME_TAB_TRIGGER: {
    load: async () => HomeTabView,
    order: 10,
    label: ({ drawer }) => drawer.HomeTitle,
    icon: { focused: 'homeFilled', unfocused: 'homeUnFilled' },
    uniqueId: '1705992709471',
  },
};
