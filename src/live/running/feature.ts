import { AppHelper } from '../../core/AppHelper';
import type { Feature } from '../../shell/registry';
import { LiveNowWidget } from './LiveNowWidget';

export const runningClasses: Feature = {
  widgets: { liveNow: { load: async () => LiveNowWidget } },
  homeTabs: {
    LIVE_MODULE_TAB_ITEM: {
      load: async () => (await import('./LiveModulesListView')).LiveModulesListView,
      needs: ['LiveModuleItem'],
      order: 80,
      label: (_texts, count) => `${AppHelper.getLiveNowTitle()} ${count}`,
    },
  },
};
