import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { screenBack } from '../../shell/navigation/headers/backRules';
import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { profileHeader } from './headers';
import type { PersonalData } from './personalDataPage';

declare module '../../shell/routes' {
  interface Routes {
    MY_PROFILE_INFO_WEB_VIEW: {
      profileData: PersonalData;
      /** Called if the page can't be shown. */
      onCloseFunction?: () => void;
      onGoBack?: () => void;
    };
    MY_PROFILE_VIEW: {
      /** The learner has to choose a first password before anything else. */
      isInitialPasswordReDirect?: boolean;
      /** Opened from a notification that asks for a photo of the learner's face: the camera opens at once. */
      canBeginFaceCaptureDirectly?: boolean;
    };
  }
}

/** The learner's profile and personal data (`enableMyProfile`). */
export const profileDetails: Feature = {
  screens: {
    MY_PROFILE_INFO_WEB_VIEW: {
      load: async () => (await import('./MyProfileInfoWebView')).MyProfileInfoWebView,
      header: stackHeader({
        text: ({ PIIDataProtection }) => PIIDataProtection.PIIData,
        back: screenBack('onGoBack'),
      }),
    },
    MY_PROFILE_VIEW: {
      load: async () => (await import('./MyProfileView')).MyProfileView,
      header: profileHeader,
    },
  },
  drawerEntries: [
    {
      key: 'Profile',
      order: 10,
      uniqueId: '1706004726720',
      title: ({ drawer }) => drawer.profileTitle,
      isVisible: () => ApplicationSettingsHelper.enableMyProfile,
      path: ['MY_PROFILE_VIEW'],
    },
  ],
};
