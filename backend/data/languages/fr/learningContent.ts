import type { Texts } from '../texts.ts';

export const learningContent: Texts['learningContent'] = {
  feedbackSubmmitedAlert: 'Merci pour votre avis.',
  isSearchHelpful: 'Cette recherche vous a-t-elle été utile ?',
  learningContent: 'Contenus de formation',
  noSuggestionFoundText: 'Aucune suggestion trouvée.',
  searchAnotherWord: 'Essayez un autre mot.',
  suggestions: 'Suggestions',
};
