import type { Feature } from '../shell/registry';
import { notificationHandlers } from './notificationHandlers';

export const journeys: Feature = {
  notificationHandlers,
  overlays: {
    journeyCompletionPoints: async () =>
      (await import('./JourneyCompletionPointsModal')).JourneyCompletionPointsModal,
  },
};
