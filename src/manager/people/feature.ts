import { AppHelper } from '../../core/AppHelper';
import type { ModuleBatch } from '../../models/classroom/ModuleBatch';
import type { Module } from '../../models/module/Module';
import { deepLinkBack } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { enrolmentHeader } from './headers';

declare module '../../shell/routes' {
  interface Routes {
    ENROLL_REPORTEES_TO_MODULE: { moduleData: Module; batch?: ModuleBatch; toggleFilter?: () => void };
    MY_REPORTEES_VIEW: { showBackButton?: boolean };
  }
}

/** A manager's team, and enrolling them in modules (a dashboard with `myReportees`). */
export const managerPeople: Feature = {
  widgets: { myReportees: { load: async () => (await import('./MyReporteesWidget')).MyReporteesWidget } },
  screens: {
    ENROLL_REPORTEES_TO_MODULE: {
      isColumn: true,
      load: async () => (await import('./EnrollReporteesToModule')).EnrollReporteesToModule,
      header: enrolmentHeader,
      getId: ({ params }) => [params?.moduleData?.moduleId, params?.batch?.batchId].join(),
    },
    LAPSE_HISTORY: {
      isColumn: true,
      load: async () => (await import('./LapseHistoryListView')).LapseHistoryListView,
      header: stackHeader({ text: ({ peopleAnalytics }) => peopleAnalytics.defectHistory }),
    },
    MY_REPORTEES_VIEW: {
      isColumn: true,
      load: async () => (await import('./MyReporteesView')).MyReporteesView,
      secureAs: 'MY_REPORTEES_VIEW',
      header: stackHeader({
        text: ({ peopleAnalytics }) => peopleAnalytics.allReportees,
        back: deepLinkBack,
      }),
    },
  },
  drawerEntries: [
    {
      key: 'Defect',
      order: 80,
      menu: 'dashboard',
      title: ({ drawer }) => drawer.defectHistory,
      isVisible: () => AppHelper.isHeilaind(),
      path: ['LAPSE_HISTORY'],
    },
  ],
};
