export const learnerAnalyticsTexts = {
  assessment: 'Assessment',
  averageScore: 'Average score',
  completionText: 'Completion',
  pointsEarned: 'Points earned',
};
