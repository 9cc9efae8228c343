import type { Texts } from '../texts.ts';

export const header: Texts['header'] = {
  allModules: 'كل ال{term_module_2}',
  callBack: 'طلب معاودة الاتصال',
  calendarView: 'العرض كتقويم',
  download: 'تنزيل',
  fullScreen: 'ملء الشاشة',
  information: 'مزيد من المعلومات',
  listView: 'العرض كقائمة',
  menu: 'القائمة',
  moreLearning: 'اكتشاف المزيد لتتعلّمه',
  rate: 'تقييم',
  ruleBook: 'كيف تُكسب النقاط',
  share: 'مشاركة',
  viewAs: 'العرض بصفة',
  voiceSearch: 'البحث بالصوت',
};
