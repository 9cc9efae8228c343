export const recommendationCategoriesTexts = {
  basedOnSkillGap: 'To close your skill gaps',
  newlyAddedOnYourSkills: 'New in your skills',
  peerLearningUdf: 'What your peers are learning',
  topicYouLike: 'Topics you like',
  whatIsTrendingOnYourSkills: 'Trending in your skills',
  whatYourManagerLikes: 'What your manager likes',
  yourRecentSearch: 'From your recent searches',
};
