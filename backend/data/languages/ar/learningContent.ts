import type { Texts } from '../texts.ts';

export const learningContent: Texts['learningContent'] = {
  feedbackSubmmitedAlert: 'شكرًا على ملاحظاتك.',
  isSearchHelpful: 'هل أفادك هذا البحث؟',
  learningContent: 'محتوى التعلّم',
  noSuggestionFoundText: 'لا توجد اقتراحات.',
  searchAnotherWord: 'جرّب كلمة أخرى.',
  suggestions: 'اقتراحات',
};
