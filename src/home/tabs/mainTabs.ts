import type { Feature } from '../../shell/registry';
import { HomeTabView } from './HomeTabView';

const riru = {
  label: ({ terms }: { terms: { buzz: string } }) => terms.buzz,
  icon: { focused: 'buzzFilled', unfocused: 'buzzUnfilledSVG' },
  needs: ['BuzzListView'],
} as const;

export const mainTabs: Feature['mainTabs'] = {
  HOME_TAB_TRIGGER: {
    load: async () => HomeTabView,
    order: 10,
    label: ({ drawer }) => drawer.HomeTitle,
    icon: { focused: 'homeFilled', unfocused: 'homeUnFilled' },
    uniqueId: '1705992709471',
  },
  BUZZ_TAB_TRIGGER: {
    load: async () => (await import('../../social/feed/BuzzTabItem')).BuzzTabItem,
    order: 30,
    uniqueId: '1705993102709',
    ...riru,
  },
  MULTI_TYPE_BUZZ_TAB_TRIGGER: {
    load: async () => (await import('../../social/feed/MultiTypeBuzzTabItem')).MultiTypeBuzzTabItem,
    order: 40,
    uniqueId: '1705993114386',
    ...riru,
  },
};
