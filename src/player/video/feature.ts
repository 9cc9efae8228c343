import { ActivityTypes } from '../../core/activityTypes';
import type { Feature } from '../../shell/registry';

/** Videos and audio files, with questions in between. */
export const video: Feature = {
  players: {
    [ActivityTypes.VIDEO]: { load: async () => (await import('./VideoActivityView')).VideoActivityView },
  },
};
