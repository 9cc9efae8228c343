import type { Texts } from '../texts.ts';

export const myReportees: Texts['myReportees'] = {
  metricsCalendar: 'مؤشرات %userName%',
  myCoachingCircle: 'دائرة التوجيه الخاصة بي',
  reporteeTree: 'عرض الكل',
  title: 'مرؤوسيّ',
  viewingAs: 'العرض بصفة',
};
