import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { pop } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { ModuleToOpen } from '../../shell/navigation/moduleToOpen';
import type { Feature } from '../../shell/registry';
import { AppBrowserHelper } from '../../ui/AppBrowserHelper';
import { openLink } from '../../ui/openLink';
import { partnerCourseHeader } from './headers';
import { notificationHandlers } from './notificationHandlers';
import type { LaunchedModule } from './openLiveModule';

declare module '../../shell/routes' {
  interface Routes {
    CUSTOM_WEB_URL_WITH_PARAMS_VIEW: {
      /** May contain placeholders for the person's details. */
      url: string;
      title?: string;
      /** The module whose recording the page plays. */
      moduleId?: number | string;
      canStartInLoadingState?: boolean;
      /** Called when the screen has closed. */
      onGoBack?: () => void;
    };
    GUEST_USER_LIVE_MODULE_VIEW: {
      /** The link that opened the app. */
      ssoUrl: string;
    };
    JOIN_SESSION_ROUTE_VIEW: { providerSessionId?: number | string; providerId?: number | string };
    LIVE_MODULE_VIEW: {
      selectedModule: LaunchedModule;
      /** The link to a class that belongs to none of the person's modules. */
      invitation?: string;
    };
    MOOC_MODULE_VIEW: {
      selectedModule: Partial<ModuleToOpen>;
    };
    SURVEY_VIEW: {
      uri: string;
      moduleData?: { moduleId?: number };
      /** Opens the module's certificate afterwards, unless there is an `onComplete`. */
      showCertificate?: boolean;
      onComplete?: (...data: any[]) => void;
    };
  }
}

/** The way into a class: its page, visitors' links, and classes of other providers. */
export const liveJoin: Feature = {
  screens: {
    CUSTOM_WEB_URL_WITH_PARAMS_VIEW: {
      load: async () => (await import('./CustomWebURLWithParamsView')).CustomWebURLWithParamsView,
      header: stackHeader({ titleParam: 'title', isLarge: true, gestureEnabled: false }),
    },
    GUEST_USER_LIVE_MODULE_VIEW: {
      load: async () => (await import('./GuestUserLiveModuleView')).GuestUserLiveModuleView,
      header: { headerShown: false },
    },
    JOIN_SESSION_ROUTE_VIEW: {
      load: async () => (await import('./JoinSessionRouteView')).JoinSessionRouteView,
      header: { headerShown: false },
    },
    LIVE_MODULE_VIEW: {
      load: async () => (await import('./LiveModuleView')).LiveModuleView,
      secureAs: 'LIVE_MODULE_VIEW',
      // The swipe back would leave a running class without asking.
      header: { headerShown: false, gestureEnabled: false },
    },
    MOOC_MODULE_VIEW: {
      load: async () => (await import('./MOOCModuleView')).MOOCModuleView,
      secureAs: 'MOOC_MODULE_VIEW',
      header: partnerCourseHeader,
    },
    SURVEY_VIEW: {
      load: async () => (await import('./SurveyView')).SurveyView,
      secureAs: 'SURVEY_VIEW',
      header: stackHeader({ text: ({ module }) => module.surveyTitle, back: pop }),
    },
  },
  drawerEntries: [
    {
      key: 'LiveEvents',
      order: 90,
      menu: 'dashboard',
      title: ({ drawer }) => drawer.liveEventsTitle,
      isVisible: () => AppHelper.isGlevo(),
      onPress: () => {
        const url = AppHelper.getLiveEventsUrl();
        return PlatformHelper.isiOS() ? openLink(url) : AppBrowserHelper.openUrl(url);
      },
    },
  ],
  notificationHandlers,
};
