import type { Texts } from '../texts.ts';

export const metrics: Texts['metrics'] = {
  alert: {
    failedToGetKpiSummary: 'تعذّر تحميل التقرير. حاول مرة أخرى.',
  },
  countWithWeeks: 'الأسابيع: %count%',
  dateText: 'التاريخ:',
  finalScore: 'الدرجة النهائية:',
  kpi: 'مؤشر الأداء',
  score: 'الدرجة',
  target: 'الهدف',
  totalScore: 'مجموع الدرجات',
  totalScoreAcrossMonths: 'النتائج حسب الأسابيع، الأحدث أولًا',
  weeklyReport: 'تقرير أسبوعي',
  weekWithCount: 'الأسبوع %count%',
};
