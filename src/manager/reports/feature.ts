import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import type { Feature } from '../../shell/registry';
import { MaxedSingleWidgetViewKeys } from '../../shell/widgets/MaxedSingleWidgetViewKeys';
import type { PeopleReporteeType } from '../PeopleReporteeType';
import type { DateRange } from '../timePeriods';

declare module '../../shell/routes' {
  interface Routes {
    REPORTEE_AVERAGE_COMPLETION_VIEW: { managerTypeId: number; reporteeType?: PeopleReporteeType };
    REPORTEE_MODULE_DETAILS_VIEW: {
      userId: number;
      reporteeName: string;
      managerTypeId?: number;
      reporteeItem?: object;
      kpiMetricSummaryItem?: object | null;
      timePeriodRange?: DateRange;
      /** True for an icon in the header which explains that the figures are for a certain period. */
      canShowInfoIcon?: boolean;
      canShowArtefacts?: boolean;
    };
    REPORTEE_MODULE_LEARNERS_VIEW: {
      moduleId: number;
      managerTypeId: number;
      reporteeType?: PeopleReporteeType;
      /** The module's name. */
      title?: string;
    };
    REPORTEE_PARTICIPATION_VIEW: { managerTypeId: number };
  }
}

const loadModuleAnalytics = async () => (await import('./UserModuleAnalyticsView')).UserModuleAnalyticsView;

/** Reports on how a manager's people take part and score, module by module. */
export const managerReports: Feature = {
  fullScreenWidgets: {
    [MaxedSingleWidgetViewKeys.MISSED_MODULES]: {
      load: async () => (await import('./MissedModuleView')).MissedModuleView,
    },
    [MaxedSingleWidgetViewKeys.LEARNER_ANALYTICS]: {
      load: loadModuleAnalytics,
      props: { canIncludeLeaderboardPoints: true },
    },
    [MaxedSingleWidgetViewKeys.ENROLLED_MODULES]: {
      load: async () => (await import('./LearnerAnalyticsViewOld')).LearnerAnalyticsViewOld,
    },
  },
  screens: {
    REPORTEE_AVERAGE_COMPLETION_VIEW: {
      isColumn: true,
      load: async () => (await import('./ReporteeAverageCompletionView')).ReporteeAverageCompletionView,
      header: sharedHeader,
    },
    REPORTEE_MODULE_DETAILS_VIEW: { isColumn: true, load: loadModuleAnalytics, header: sharedHeader },
    REPORTEE_MODULE_LEARNERS_VIEW: {
      isColumn: true,
      load: async () => (await import('./ReporteesModuleViseDetailView')).ReporteesModuleViseDetailView,
      header: sharedHeader,
    },
    REPORTEE_PARTICIPATION_VIEW: {
      isColumn: true,
      load: async () =>
        (await import('./ReporteeParticipationViseDetailView')).ReporteeParticipationViseDetailView,
      header: sharedHeader,
    },
  },
};
