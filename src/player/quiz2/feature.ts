import { ActivityTypes } from '../../core/activityTypes';
import type { Feature } from '../../shell/registry';

export const themedQuiz: Feature = {
  players: {
    [ActivityTypes.NEW_OBJECTIVE_QUIZ]: { load: async () => (await import('./Quiz')).Quiz },
  },
};
