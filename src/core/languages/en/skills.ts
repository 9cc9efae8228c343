export const skillsTexts = {
  emptyView: {
    filterEmptyText: 'No {term_skill_short_2} match these filters.',
    searchEmptyText: 'No {term_skill_short_2} match your search.',
  },
  explorableModuleAvailable: 'New modules to explore',
  moduleCompleted: '%completed% of %total% {term_module_2} done',
  moduleEnrolled: '%moduleCount% {term_module_1} enrolled',
  modulesEnrolled: '%moduleCount% {term_module_2} enrolled',
  noModules: 'No {term_module_2} yet',
  seeSkillScoreCalculation: 'See how this score works',
  selectASkill: 'Select {term_skill_short_1}',
  skillScore: '{term_skill_short_1} score',
};
