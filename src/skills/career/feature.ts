import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    CAREER_ADVANCEMENT_WEB_VIEW: {
      /** What the web app gets to know about the learner, in its own format. */
      careerRequestData?: object;
      headerTitle?: string;
      onClose?: () => void;
    };
    CAREER_UPSKILLING_REQUEST: {
      managerComments?: string;
      targetRoleName?: string;
      /** The skills that were added for the role. */
      skills?: any[];
    };
  }
}

declare module '../../core/events/events' {
  interface Events {
    refeshCareerProgression: [];
  }
}

/** The career page, and requests for training from it (`isShowRoleTileInMySkills`). */
export const career: Feature = {
  screens: {
    CAREER_ADVANCEMENT_WEB_VIEW: {
      load: async () => (await import('./CareerAdvancementWebView')).CareerAdvancementWebView,
      header: { headerShown: false },
    },
    CAREER_UPSKILLING_REQUEST: {
      isColumn: true,
      load: async () => (await import('./CareerUpskillingRequest')).CareerUpskillingRequest,
      header: stackHeader({ text: () => 'Career-based Upskilling Request' }),
    },
  },
  notificationHandlers,
};
