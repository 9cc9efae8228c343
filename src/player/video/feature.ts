import { ActivityTypes } from '../../core/activityTypes';
import type { Feature } from '../../shell/registry';

/** Films, with questions in between. */
export const video: Feature = {
  players: {
    [ActivityTypes.VIDEO]: { load: async () => (await import('./VideoActivityView')).VideoActivityView },
  },
};
