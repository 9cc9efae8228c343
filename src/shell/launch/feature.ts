import type { Navigation } from '../../core/Navigation';
import type { RouteName, RouteNames } from '../RouteNames';
import type { Feature } from '../registry';
import { lateScreen } from './lateScreen';
import { loadHome } from './loadHome';
import { SplashScreenView } from './SplashScreenView';

declare module '../routes' {
  interface Routes {
    /** Either the whole `state` that it opens with, or the `screen` inside it to go to. */
    DRAWER_HOME_VIEW: {
      /** What the main stack begins with in place of the home. */
      initialRouteName?: RouteName;
      state?: object;
      screen?: typeof RouteNames.DRAWER_HOME_ITEM;
      params?: object;
      /** False keeps what the navigator begins with beneath. */
      initial?: boolean;
    };
    GEO_FENCING_VIEW: {
      /** A `GeoErrorCode`. */
      errorCode: number;
      /** Goes on with the sign-in that was refused here. */
      resumeSignIn?: (navigation: Navigation) => Promise<void>;
    };
    INTRO_SCREEN: {
      /** Before the first sign-in. */
      showLoginIntro?: boolean;
      /** What comes after the introduction, for somebody who has signed in. */
      goOn?: (navigation: Navigation) => void;
    };
  }
}

/** The screens of the start, and the way into the signed-in home. */
export const launch: Feature = {
  rootScreens: {
    DRAWER_HOME_VIEW: { load: loadHome },
    SPLASH_SCREEN_VIEW: { load: async () => SplashScreenView },
    INTRO_SCREEN: { load: async () => (await import('./IntroScreen')).IntroScreen },
    GEO_FENCING_VIEW: { load: async () => (await import('./GeoFencingView')).GeoFencingView },
    GUEST_USER_LIVE_MODULE_VIEW: lateScreen('GUEST_USER_LIVE_MODULE_VIEW'),
    JOIN_SESSION_ROUTE_VIEW: lateScreen('JOIN_SESSION_ROUTE_VIEW'),
    LXP_ONBOARDING_ROLE_SELECTION: lateScreen('LXP_ONBOARDING_ROLE_SELECTION'),
    LXP_ONBOARDING_SKILL_SELECTION: lateScreen('LXP_ONBOARDING_SKILL_SELECTION'),
    LXP_ONBOARDING_AVATAR_SELECTION: lateScreen('LXP_ONBOARDING_AVATAR_SELECTION'),
    ONBOARDING_WEB_VIEW: lateScreen('ONBOARDING_WEB_VIEW'),
  },
};
