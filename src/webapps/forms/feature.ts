import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';

declare module '../../shell/routes' {
  interface Routes {
    FLE_WEB_EXTERNAL_PAGE_VIEW: { formData?: string; isFromDeepLinking?: boolean };
  }
}

export const forms: Feature = {
  screens: { FLE_WEB_EXTERNAL_PAGE_VIEW: { header: { headerShown: false } } },
  notificationHandlers,
};
