import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    FLE_WEB_EXTERNAL_PAGE_VIEW: {
      /** True when `formData` names the page of the web app; otherwise, all open forms are shown. */
      isFromDeepLinking?: boolean;
      formData?: string;
    };
  }
}

/** Forms that a notification asks to fill in (`isExternalTrainingEnabled`). */
export const forms: Feature = {
  screens: {
    FLE_WEB_EXTERNAL_PAGE_VIEW: {
      load: async () => (await import('./FLEWebExternalPageView')).FLEWebExternalPageView,
      header: { headerShown: false },
      getId: ({ params }) => params?.formData ?? '',
    },
  },
  notificationHandlers,
};
