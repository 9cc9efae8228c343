import type { Texts } from '../texts.ts';

export const recommendation: Texts['recommendation'] = {
  noRecommendationAvailableNow: 'لا توصيات لدينا لك الآن. عُد لاحقًا.',
  noResultFound: 'لا شيء هنا بعد',
  takeSkillAssessment: 'بدء تقييم ال{term_skill_short_1}',
  unlockSection: 'أجرِ تقييم ال{term_skill_short_1} لترى ما نوصي به لك.',
};
