import type { Texts } from '../texts.ts';

export const skills: Texts['skills'] = {
  emptyView: {
    filterEmptyText: 'لا توجد {term_skill_short_2} تناسب هذه التصفية.',
    searchEmptyText: 'لا توجد {term_skill_short_2} تناسب بحثك.',
  },
  explorableModuleAvailable: 'وحدات جديدة للاستكشاف',
  moduleCompleted: '{term_module_2}: أُنجز %completed% من %total%',
  moduleEnrolled: '%moduleCount% {term_module_1}',
  modulesEnrolled: '{term_module_2} مسجَّلة: %moduleCount%',
  noModules: 'لا توجد {term_module_2} بعد',
  seeSkillScoreCalculation: 'كيف تُحسب هذه الدرجة',
  selectASkill: 'اختيار {term_skill_short_1}',
  skillScore: 'درجة ال{term_skill_short_1}',
};
