import { ActivityTypes } from '../../core/activityTypes';
import type { Feature } from '../../shell/registry';

export const video: Feature = {
  players: {
    [ActivityTypes.VIDEO]: { load: async () => (await import('./VideoActivityView')).VideoActivityView },
  },
};
