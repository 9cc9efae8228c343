import { AppHelper } from '../../core/AppHelper';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import { idByKey } from '../../shell/navigation/idByKey';
import type { Feature } from '../../shell/registry';

export const managerAnalytics: Feature = {
  screens: {
    JOURNEY_ANALYTICS_LEARNER_PROGRESS_VIEW: { header: stackHeader({ titleParam: 'title' }) },
    MY_PEOPLE_ANALYTICS_VIEW: { header: sharedHeader },
    REPORTEE_ANALYITCS_VIEW: { header: sharedHeader, getId: idByKey },
  },
  drawerEntries: [
    {
      key: 'managerAnalytics',
      order: 30,
      menu: 'dashboard',
      title: ({ drawer }) => drawer.peopleAnalyticsTitle,
      isVisible: () => AppHelper.getAppUser().toDisplayOrgAnalytics?.() ?? false,
      path: ['MY_PEOPLE_ANALYTICS_VIEW'],
    },
  ],
  gallery: async () => (await import('./gallerySection')).analyticsPieces,
};
