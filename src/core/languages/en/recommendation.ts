export const recommendationTexts = {
  noRecommendationAvailableNow: 'We have no recommendations for you right now. Please check back soon.',
  noResultFound: 'Nothing here yet',
  takeSkillAssessment: 'Take {term_skill_short_1} assessment',
  unlockSection: 'Take your {term_skill_short_1} assessment to see what we recommend for you.',
};
