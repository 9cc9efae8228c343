import { AppHelper } from '../../core/AppHelper';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import { idByKey } from '../../shell/navigation/idByKey';
import type { Feature } from '../../shell/registry';
import type { DateRange, TimePeriodOption } from '../timePeriods';
import type { DateTypeOption } from './timeFilter';

declare module '../../shell/routes' {
  interface Routes {
    JOURNEY_ANALYTICS_LEARNER_PROGRESS_VIEW: { title: string; journeyId: number };
    /** The team of a reportee; with `isUdfDrillDownView`, people with the same value in a profile field. */
    REPORTEE_ANALYITCS_VIEW: {
      /** Differs for each team, since each opens as a screen of its own. */
      key: string;
      title: string;
      /** The manager whose people are shown. */
      userId: number;
      managerTypeId: number;
      /** Other managers whose teams can be shown instead. */
      peerManagers: { userName: string; user_Id: number }[];
      isDrillDownView?: boolean;
      canShowOnlyUsersToCoach?: boolean;
      selectedDateType?: DateTypeOption;
      selectedTimePeriod?: TimePeriodOption;
      selectedTimePeriodRange?: DateRange;
      isUdfDrillDownView?: boolean;
      fieldId?: number;
      fieldValue?: number;
    };
  }
}

/** How people learn, for managers and those who see the whole organisation. */
export const managerAnalytics: Feature = {
  screens: {
    JOURNEY_ANALYTICS_LEARNER_PROGRESS_VIEW: {
      isColumn: true,
      load: async () =>
        (await import('./JourneyAnalyticsLearnerProgressView')).JourneyAnalyticsLearnerProgressView,
      header: stackHeader({ titleParam: 'title' }),
    },
    MY_PEOPLE_ANALYTICS_VIEW: {
      isColumn: true,
      load: async () => (await import('./MyPeopleAnalyticsView')).MyPeopleAnalyticsView,
      header: sharedHeader,
    },
    REPORTEE_ANALYITCS_VIEW: {
      isColumn: true,
      load: async () => (await import('./ReporteeDrillDownView')).ReporteeDrillDownView,
      header: sharedHeader,
      getId: idByKey,
    },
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
