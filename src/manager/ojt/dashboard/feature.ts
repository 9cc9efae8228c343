import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { stackHeader } from '../../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../../shell/registry';

/** One organisation's own dashboard for managers (`isCustomOjtManagerDashboardEnabled`). */
export const customDashboard: Feature = {
  screens: {
    CUSTOM_VORNHALE_DASHBOARD: {
      load: async () => (await import('./CustomVornhaleDashboard')).CustomVornhaleDashboard,
      header: stackHeader({ text: ({ ojt }) => ojt.customVornhaleDashboard }),
    },
  },
  drawerEntries: [
    {
      key: 'customManagerDashboard',
      order: 100,
      menu: 'dashboard',
      title: ({ ojt }) => ojt.customVornhaleDashboard,
      isVisible: () => ApplicationSettingsHelper.isCustomOjtManagerDashboardEnabled,
      path: ['CUSTOM_VORNHALE_DASHBOARD'],
    },
  ],
};
