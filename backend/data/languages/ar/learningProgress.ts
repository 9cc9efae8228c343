import type { Texts } from '../texts.ts';

export const learningProgress: Texts['learningProgress'] = {
  assignedSkills: '{term_skill_short_2} مُسندة',
  certificates: 'شهادات حصلت عليها',
  contentFolders: 'مجلدات المحتوى',
  kpiScore: 'درجة الأداء',
  learningTime: 'وقت التعلّم',
  metricsCalendar: 'تقويم مؤشراتك',
  missedModules: '{term_module_2} فائتة',
  ownSkills: '{term_skill_short_2} باختيار ذاتي',
  posts: '{term_buzz_1} كتبته',
  rank: 'ترتيبك',
  scorecard: 'بطاقة نتائجي',
  scorecard2: 'عرض بطاقة نتائج LAP',
};
