import type { Texts } from '../texts.ts';

export const recommendationCategories: Texts['recommendationCategories'] = {
  basedOnSkillGap: 'Pour combler vos lacunes',
  newlyAddedOnYourSkills: 'Nouveau dans vos compétences',
  peerLearningUdf: 'Ce qu’apprennent vos collègues',
  topicYouLike: 'Les sujets que vous aimez',
  whatIsTrendingOnYourSkills: 'Tendances dans vos compétences',
  whatYourManagerLikes: 'Ce qu’aime votre manager',
  yourRecentSearch: 'D’après vos recherches récentes',
};
