import type { Texts } from '../texts.ts';

export const learnerAnalytics: Texts['learnerAnalytics'] = {
  assessment: 'Évaluation',
  averageScore: 'Score moyen',
  completionText: 'Achèvement',
  pointsEarned: 'Points gagnés',
};
