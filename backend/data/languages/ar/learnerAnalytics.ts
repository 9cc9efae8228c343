import type { Texts } from '../texts.ts';

export const learnerAnalytics: Texts['learnerAnalytics'] = {
  assessment: 'التقييم',
  averageScore: 'متوسط الدرجات',
  completionText: 'الإكمال',
  pointsEarned: 'النقاط المكتسبة',
};
