import { ActivityTypes } from '../core/activityTypes';
import type { AppNavigation } from '../core/Navigation';
import type { Feature } from '../shell/registry';
import type { ActivityViewParams } from './activity/ActivityViewParams';
import { openedActivity } from './activity/openedActivity';
import type { ThemesCompletionParams } from './completion/ActivityThemesCompletionView';
import type { SelectedModule } from './module/openingOf';
import { notificationHandlers } from './notificationHandlers';

declare module '../shell/routes' {
  interface Routes {
    ACTIVITIES_VIEW: {
      selectedModule: SelectedModule;
      /** A partner's course that the platform itself shows. */
      isHostedModule?: boolean;
      moocModuleId?: number;
      moocPartnerId?: number;
      hostedModuleInfo?: { isHostedModule: boolean };
      navigationProps?: AppNavigation;
      // Both are told once, when the player closes.
      onExit?: () => void;
      onGoBack?: () => void;
    };
    ACTIVITY_THEMES_COMPLETION_VIEW: ThemesCompletionParams;
    REVAMP_ACTIVITY_VIEW: ActivityViewParams;
  }
}

declare module '../core/events/events' {
  interface Events {
    /** In a class, with something done. */
    'launchedActivity:left': [];
    refreshAfterQuizV2Complete: [];
    refreshAfterScromActivityCompletion: [];
    'updateAnalyticsUpdated:webView': [message: object];
  }
}

/** Partners' courses are numbered by themselves. */
const moduleIdOf = (named?: { moduleId?: number }, isHosted = false) =>
  named?.moduleId ? `${isHosted ? 'hosted ' : ''}${named.moduleId}` : undefined;

/** A teacher launches one after the other: each opens over the last, which may not be handed in yet. */
const launchIdOf = ({ liveSessionId, activityToTrigger }: Partial<SelectedModule> = {}) =>
  liveSessionId && activityToTrigger ? `launch ${liveSessionId} ${activityToTrigger}` : undefined;

/** A notice opens an activity without its module: not in place of the one that is open. */
const activityIdOf = (params?: ActivityViewParams) => {
  const activityId = openedActivity(params)?.activityId;
  return activityId ? `activity ${activityId}` : undefined;
};

/** A module's list of activities, and the frame around each. */
export const player: Feature = {
  screens: {
    ACTIVITIES_VIEW: {
      load: async () => (await import('./module/ActivitiesContainerView')).ActivitiesContainerView,
      header: { headerShown: false },
      // A notice may open a second module over the first.
      getId: ({ params }) =>
        launchIdOf(params?.selectedModule) ?? moduleIdOf(params?.selectedModule, params?.isHostedModule),
    },
    REVAMP_ACTIVITY_VIEW: {
      load: async () => (await import('./activity/ActivityView')).ActivityView,
      // A swipe would leave without the closing save.
      header: { headerShown: false, gestureEnabled: false },
      getId: ({ params }) =>
        launchIdOf(params?.selectedModule) ??
        moduleIdOf(params, params?.isHostedModule) ??
        activityIdOf(params),
    },
    ACTIVITY_THEMES_COMPLETION_VIEW: {
      load: async () =>
        (await import('./completion/ActivityThemesCompletionView')).ActivityThemesCompletionView,
      header: { headerShown: false },
    },
  },
  players: {
    [ActivityTypes.DIGITAL_WHITEBOARD]: {
      load: async () => (await import('./document/DocumentActivityView')).DocumentActivityView,
    },
  },
  notificationHandlers,
};
