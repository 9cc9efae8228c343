import { AppHelper } from '../../core/AppHelper';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import { idByKey } from '../../shell/navigation/idByKey';
import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import type { PeopleReporteeType } from '../PeopleReporteeType';

declare module '../../shell/routes' {
  interface Routes {
    REPORTEE_AVERAGE_COMPLETION_VIEW: { managerTypeId: number; reporteeType?: PeopleReporteeType };
    REPORTEE_PARTICIPATION_VIEW: { managerTypeId: number };
  }
}

export const managerAnalytics: Feature = {
  fullScreenWidgets: {
    [MaxedSingleWidgetViewKeys.LEARNER_ANALYTICS]: { props: { canIncludeLeaderboardPoints: true } },
  },
  screens: {
    JOURNEY_ANALYTICS_LEARNER_PROGRESS_VIEW: { header: stackHeader({ titleParam: 'title' }) },
    MY_PEOPLE_ANALYTICS_VIEW: { header: sharedHeader },
    REPORTEE_ANALYITCS_VIEW: { header: sharedHeader, getId: idByKey },
    REPORTEE_AVERAGE_COMPLETION_VIEW: { header: sharedHeader },
    REPORTEE_MODULE_DETAILS_VIEW: { header: sharedHeader },
    REPORTEE_MODULE_LEARNERS_VIEW: { header: sharedHeader },
    REPORTEE_PARTICIPATION_VIEW: { header: sharedHeader },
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
