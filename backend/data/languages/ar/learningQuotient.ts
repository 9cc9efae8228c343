import type { Texts } from '../texts.ts';

export const learningQuotient: Texts['learningQuotient'] = {
  achieved: 'المُحقَّق',
  category: 'الفئة',
  digitalLearning: 'التعلّم الرقمي',
  functional: 'المهارات الوظيفية',
  learningQuotientTitle: 'حاصل التعلّم',
  overallLQScore: 'الدرجة الإجمالية',
  softSkill: 'المهارات الشخصية',
  target: 'الهدف',
  title: 'حاصل تعلّمك',
};
