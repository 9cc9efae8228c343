import type { Texts } from '../texts.ts';

export const recommendationCategories: Texts['recommendationCategories'] = {
  basedOnSkillGap: 'لسدّ فجوات مهاراتك',
  newlyAddedOnYourSkills: 'جديد في مهاراتك',
  peerLearningUdf: 'ما يتعلّمه زملاؤك',
  topicYouLike: 'مواضيع تحبها',
  whatIsTrendingOnYourSkills: 'رائج في مهاراتك',
  whatYourManagerLikes: 'ما يعجب مديرك',
  yourRecentSearch: 'من عمليات بحثك الأخيرة',
};
