import { screenBack } from '../../shell/navigation/headers/backRules';
import { sharedHeader } from '../../shell/navigation/headers/sharedHeader';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import type { CoachingSession } from '../CoachingAPIHelper';
import type { CoachedPerson, KpiSummary } from './coachedPerson';
import type { CoachingMetric } from './creation/CoachingMetricTypes';
import type { CoachingModuleProgress } from './learner/coachingProgress';
import type { PickedModule } from './modules/pickedModules';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    /** With `coachingId` or `metricType` it is about KPI results, otherwise about the person's skills. */
    COACHING_CREATION_VIEW: {
      reporteeItem: CoachedPerson;
      kpiMetricSummaryItem?: KpiSummary | null;
      metricType?: CoachingMetric[];
      coachingId?: number;
      /** Needed to ask the server for the modules that belong to the metrics. */
      mappingId?: number;
      primaryMetricName?: string;
      /** If this has a `coachingId`, too, the saved coaching is changed instead of creating a new one. */
      userDetail?: { coachingId?: number | null };
      handleBack?: () => void;
    };
    COACHING_DETAILS_VIEW: {
      coachingData: CoachingSession;
      /** Read only: opening the coaching does not accept it. */
      isFromCoachingHistory?: boolean;
      fetchCoachingList?: () => void;
      coachingStatus?: CoachingModuleProgress;
      isCoachingIsSeenUpdated?: boolean;
      setIsCoachingIsSeenUpdated?: (isUpdated: boolean) => void;
      /** Called with false if the learner can do no more here, as when the coaching can't be loaded. */
      onRead?: (isReadable: boolean) => void;
      /** The ids of the modules that the learner has opened from here. The screen adds to them. */
      triedModules?: Set<number>;
      reporteeItem?: object;
    };
    COACHING_HISTORY_VIEW: {
      reporteeItem?: { userId: number };
      isUserView?: boolean;
    };
    COACHING_HISTORY_DETAILED_VIEW: { coachingData: CoachingSession };
    COACHING_LIST_VIEW: { coachingData?: CoachingSession[] };
    MODULE_SELECTION_SCREEN: {
      modulesList?: PickedModule[];
      setModulesList?: (modules: PickedModule[]) => void;
      isNewSearchEnabled?: boolean;
      canShowSortIcon?: boolean;
      filterUnsortedOptions?: string[];
    };
    PREVIEW_OR_ADD_SELECTED_MODULES_VIEW: {
      modules?: PickedModule[];
      canEdit?: boolean;
      canAdd?: boolean;
      setModules?: (modules: PickedModule[]) => void;
      headerTitle?: string;
    };
    /** The coaching web application, on the page that `pageToLoad` names. */
    MY_REPORTEE_WEB_VIEW: {
      postMessageType: string;
      pageToLoad: string;
      kpiConfiguration: object;
      reportee?: object;
      reportConfiguration?: object;
      managerTypeId?: number;
      canCoachPeople?: boolean;
      isFromReporteeTree?: boolean;
      headerTitle: string;
      onClose?: () => void;
      onGoBack?: () => void;
    };
  }
}

declare module '../../core/events/events' {
  interface Events {
    /** The learner has to begin this module again. */
    'module:reset': [moduleId: number];
    'myReportees:refresh': [];
    /** A coach has sent a coaching. */
    userCoached: [];
  }
}

/** Coaching, by the manager who gives it and the learner who gets it (`canShowCoachingModule`). */
export const coaching: Feature = {
  widgets: { coaching: { load: async () => (await import('./CoachingWidget')).CoachingWidget } },
  screens: {
    COACHING_CREATION_VIEW: {
      isColumn: true,
      load: async () => (await import('./CoachingScreen')).CoachingScreen,
      header: stackHeader({ text: ({ coach }) => coach.performanceCoaching, back: screenBack('handleBack') }),
      // Each person and subject has its own screen; otherwise, a draft could go to the wrong person.
      getId: ({ params }) =>
        [
          params?.reporteeItem?.userId,
          params?.coachingId,
          ...(params?.metricType ?? []).map(({ metricId }: CoachingMetric) => metricId),
        ].join(),
    },
    COACHING_DETAILS_VIEW: {
      isColumn: true,
      load: async () => (await import('./learner/CoachingDetailsView')).CoachingDetailsView,
      header: { headerShown: false },
    },
    COACHING_HISTORY_DETAILED_VIEW: {
      isColumn: true,
      load: async () => (await import('./history/CoachingHistoryDetailedView')).CoachingHistoryDetailedView,
      header: stackHeader({ text: ({ coach }) => coach.coachingHistory }),
    },
    COACHING_HISTORY_VIEW: {
      isColumn: true,
      load: async () => (await import('./learner/CoachingHistoryView')).CoachingHistoryView,
      header: stackHeader({ text: ({ coach }) => coach.coachingHistory }),
    },
    COACHING_LIST_VIEW: {
      isColumn: true,
      load: async () => (await import('./learner/CoachingListView')).CoachingListView,
      header: { headerShown: false, gestureEnabled: false },
    },
    MODULE_SELECTION_SCREEN: {
      isColumn: true,
      load: async () => (await import('./modules/ModuleSelectionScreen')).ModuleSelectionScreen,
      header: sharedHeader,
    },
    MY_REPORTEE_WEB_VIEW: {
      load: async () => (await import('./MyReporteeWebView')).MyReporteeWebView,
      header: stackHeader({ titleParam: 'headerTitle', back: screenBack('onGoBack') }),
      getId: ({ params }) => `${params?.pageToLoad} ${params?.reportee?.userId}`,
    },
    PREVIEW_OR_ADD_SELECTED_MODULES_VIEW: {
      isColumn: true,
      load: async () =>
        (await import('./modules/PreviewOrAddSelectedModulesView')).PreviewOrAddSelectedModulesView,
      header: sharedHeader,
    },
  },
  notificationHandlers,
  gallery: async () => (await import('./gallerySection')).coachingPieces,
};
