import { stackHeader } from '../../shell/navigation/headers/stackHeader';
import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    CAREER_UPSKILLING_REQUEST: {
      managerComments?: string;
      targetRoleName?: string;
      skills?: any[];
      headerTitle?: string;
    };
  }
}

declare module '../../core/events/events' {
  interface Events {
    refeshCareerProgression: [];
  }
}

export const career: Feature = {
  screens: {
    CAREER_ADVANCEMENT_WEB_VIEW: { header: { headerShown: false } },
    CAREER_UPSKILLING_REQUEST: { header: stackHeader({ titleParam: 'headerTitle' }) },
  },
  notificationHandlers,
};
