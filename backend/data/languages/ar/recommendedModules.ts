import type { Texts } from '../texts.ts';

export const recommendedModules: Texts['recommendedModules'] = {
  addSkills: 'إضافة {term_skill_short_2}',
  basedOnManagerLikesEmptyMessageTitle: 'لا توجد {term_module_2} هنا بعد. عُد لاحقًا.',
  basedOnSearchEmptyMessageDescription: 'ابحث عن شيء، وسنجد المزيد مما يشبهه.',
  basedOnSearchEmptyMessageTitle: 'ماذا تريد أن تتعلّم؟',
  basedOnSkillsEmptyMessageDescription: 'أضف {term_skill_short_2} لتحصل على {term_module_2} تناسبك.',
  basedOnSkillsEmptyMessageTitle: 'لا توجد {term_module_2} لل{term_skill_short_2} الخاصة بك بعد',
};
