import type { Navigation } from '../../core/Navigation';
import type { RouteName, RouteNames } from '../RouteNames';
import type { Feature } from '../registry';
import { lazyScreen } from './lazyScreen';
import { loadHome } from './loadHome';
import { SplashScreenView } from './SplashScreenView';

declare module '../routes' {
  interface Routes {
    /** The home opens with a complete navigation `state`, or goes to a `screen` inside it. */
    DRAWER_HOME_VIEW: {
      /** The first screen of the main stack, in place of the home screen. */
      initialRouteName?: RouteName;
      state?: object;
      screen?: typeof RouteNames.DRAWER_HOME_ITEM;
      params?: object;
      /** False keeps the navigator's first screen below the given one. */
      initial?: boolean;
    };
    GEO_FENCING_VIEW: {
      /** A `GeoErrorCode`. */
      errorCode: number;
      /** Continues the sign-in that was refused because of the place. */
      resumeSignIn?: (navigation: Navigation) => Promise<void>;
    };
    INTRO_SCREEN: {
      /** True for the edition's introduction before the sign-in; otherwise the organisation's is shown. */
      showLoginIntro?: boolean;
      /** Opens what follows the introduction, for somebody who has signed in. */
      goOn?: (navigation: Navigation) => void;
    };
  }
}

/** The screens from the start of the app to its signed-in home. */
export const launch: Feature = {
  rootScreens: {
    DRAWER_HOME_VIEW: { load: loadHome },
    SPLASH_SCREEN_VIEW: { load: async () => SplashScreenView },
    INTRO_SCREEN: { load: async () => (await import('./IntroScreen')).IntroScreen },
    GEO_FENCING_VIEW: { load: async () => (await import('./GeoFencingView')).GeoFencingView },
    GUEST_USER_LIVE_MODULE_VIEW: lazyScreen('GUEST_USER_LIVE_MODULE_VIEW'),
    JOIN_SESSION_ROUTE_VIEW: lazyScreen('JOIN_SESSION_ROUTE_VIEW'),
    LXP_ONBOARDING_ROLE_SELECTION: lazyScreen('LXP_ONBOARDING_ROLE_SELECTION'),
    LXP_ONBOARDING_SKILL_SELECTION: lazyScreen('LXP_ONBOARDING_SKILL_SELECTION'),
    LXP_ONBOARDING_AVATAR_SELECTION: lazyScreen('LXP_ONBOARDING_AVATAR_SELECTION'),
    ONBOARDING_WEB_VIEW: lazyScreen('ONBOARDING_WEB_VIEW'),
  },
};
