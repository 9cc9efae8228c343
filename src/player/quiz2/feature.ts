import { ActivityTypes } from '../../core/activityTypes';
import type { Feature } from '../../shell/registry';

/** The themed quiz (activities of the type `NEW_OBJECTIVE_QUIZ`). The plain one is in `quiz/`. */
export const themedQuiz: Feature = {
  players: {
    [ActivityTypes.NEW_OBJECTIVE_QUIZ]: { load: async () => (await import('./Quiz')).Quiz },
  },
};
