import type { Feature } from '../shell/registry';
import { notificationHandlers } from './notificationHandlers';

/** What all kinds of journeys share: notification handlers, and the box with the points at the end. */
export const journeys: Feature = {
  notificationHandlers,
  overlays: {
    journeyCompletionPoints: async () =>
      (await import('./JourneyCompletionPointsModal')).JourneyCompletionPointsModal,
  },
};
