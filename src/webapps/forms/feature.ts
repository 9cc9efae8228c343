import type { Feature } from '../../shell/registry';
import { notificationHandlers } from './notificationHandlers';

export const forms: Feature = {
  screens: { FLE_WEB_EXTERNAL_PAGE_VIEW: { header: { headerShown: false } } },
  notificationHandlers,
};
