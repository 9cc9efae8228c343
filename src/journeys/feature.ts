import type { Feature } from '../shell/registry';
import { notificationHandlers } from './notificationHandlers';

/** What all journeys share: their notices, and the points at the end. */
export const journeys: Feature = {
  notificationHandlers,
  overlays: {
    journeyCompletionPoints: async () =>
      (await import('./JourneyCompletionPointsModal')).JourneyCompletionPointsModal,
  },
};
