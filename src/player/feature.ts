import type { Feature } from '../shell/registry';
import { notificationHandlers } from './notificationHandlers';

export const player: Feature = {
  screens: {
    ACTIVITIES_VIEW: { header: { headerShown: false } },
    REVAMP_ACTIVITY_VIEW: { header: { headerShown: false } },
  },
  notificationHandlers,
};
