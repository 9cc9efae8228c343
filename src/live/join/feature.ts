import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import type { Feature } from '../../shell/registry';
import { AppBrowserHelper } from '../../ui/AppBrowserHelper';
import { openLink } from '../../ui/openLink';
import { notificationHandlers } from './notificationHandlers';
import type { LaunchedModule } from './openLiveModule';

declare module '../../shell/routes' {
  interface Routes {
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
  }
}

/** The way into a class: its page, visitors' links, and classes of other providers. */
export const liveJoin: Feature = {
  screens: {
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
