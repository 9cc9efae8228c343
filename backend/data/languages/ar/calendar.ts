import type { Texts } from '../texts.ts';

export const calendar: Texts['calendar'] = {
  allReportees: 'كل المرؤوسين',
  dayParts: {
    Day: 'اليوم',
    Onwards: 'فصاعدًا',
    Till: 'حتى',
    Whole: 'كامل',
  },
  displayingCalendarFor: 'تقويم',
  emptyView: {
    emptyTextForDate: 'لا توجد {term_module_2} مخطّطة هنا.',
  },
  enrollText: 'التسجيل',
  forText: 'لدى',
  loadingCalendarModules: 'جارٍ تحميل تقويمك…',
  loadingUpcomingModules: 'جارٍ تحميل الوحدات القادمة…',
  loadingFailed: 'تعذّر تحميل جزء من التقويم.',
  managerFilterPrefix: 'مرؤوسيّ (%managerType%)',
  myEnrolledModules: '{term_module_2} مسجَّلة',
  nextDay: '%time% (اليوم التالي)',
  otherUpcomingModules: '{term_module_2} أخرى قادمة',
  selectFilter: 'اختيار التصفية',
  selectMonth: 'اختيار الشهر',
  selectOption: 'اختيار',
  showLater: 'عرض تواريخ لاحقة',
  showMonth: 'عرض الشهر كاملًا',
  showEarlier: 'عرض تواريخ سابقة',
  showWeek: 'عرض أسبوع واحد',
  title: 'التقويم',
};
