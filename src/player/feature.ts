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
      /** Whether the module is a partner's course that the platform itself hosts. */
      isHostedModule?: boolean;
      moocModuleId?: number;
      moocPartnerId?: number;
      hostedModuleInfo?: { isHostedModule: boolean };
      navigationProps?: AppNavigation;
      // `onExit` and `onGoBack` are each called once, when the player closes.
      onExit?: () => void;
      onGoBack?: () => void;
    };
    ACTIVITY_THEMES_COMPLETION_VIEW: ThemesCompletionParams;
    REVAMP_ACTIVITY_VIEW: ActivityViewParams;
  }
}

declare module '../core/events/events' {
  interface Events {
    /**
     * Open lists of activities may be outdated: the learner has left an activity that a teacher had launched in a live
     * class, has completed or repeated one that a notification had opened, or the server has refused one.
     */
    'launchedActivity:left': [];
    refreshAfterQuizV2Complete: [];
    refreshAfterScromActivityCompletion: [];
    'updateAnalyticsUpdated:webView': [message: object];
  }
}

/** Partners' courses have ids of their own, which may equal the id of a module. */
const moduleIdOf = (named?: { moduleId?: number }, isHosted = false) =>
  named?.moduleId ? `${isHosted ? 'hosted ' : ''}${named.moduleId}` : undefined;

/**
 * When a teacher launches the next activity, it opens over the last one, where the learner may still have
 * unsent answers.
 */
const launchIdOf = ({ liveSessionId, activityToTrigger }: Partial<SelectedModule> = {}) =>
  liveSessionId && activityToTrigger ? `launch ${liveSessionId} ${activityToTrigger}` : undefined;

/**
 * For activities that a notification opens without their module: they must not replace another open activity.
 */
const activityIdOf = (params?: ActivityViewParams) => {
  const activityId = openedActivity(params)?.activityId;
  return activityId ? `activity ${activityId}` : undefined;
};

/** The module player: a module's list of activities, and the screen in which each one opens. */
export const player: Feature = {
  screens: {
    ACTIVITIES_VIEW: {
      load: async () => (await import('./module/ActivitiesContainerView')).ActivitiesContainerView,
      header: { headerShown: false },
      // With an id, a notification opens another module over this one instead of replacing it.
      getId: ({ params }) =>
        launchIdOf(params?.selectedModule) ?? moduleIdOf(params?.selectedModule, params?.isHostedModule),
    },
    REVAMP_ACTIVITY_VIEW: {
      load: async () => (await import('./activity/ActivityView')).ActivityView,
      // The swipe back would skip the save that happens when an activity is left.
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
