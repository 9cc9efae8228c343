import { ActivityTypes } from '../../core/activityTypes';
import type { Feature } from '../../shell/registry';

export const flashcards: Feature = {
  players: {
    [ActivityTypes.FLASHCARD]: {
      load: async () => (await import('./FlashcardActivityView')).FlashcardActivityView,
    },
  },
};
