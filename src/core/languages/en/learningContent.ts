export const learningContentTexts = {
  feedbackSubmmitedAlert: 'Thank you for your feedback.',
  isSearchHelpful: 'Was this search helpful?',
  learningContent: 'Learning content',
  noSuggestionFoundText: 'No suggestions found.',
  searchAnotherWord: 'Try another word.',
  suggestions: 'Suggestions',
};
