import type { Texts } from '../texts.ts';

export const skills: Texts['skills'] = {
  emptyView: {
    filterEmptyText: 'Pas de {term_skill_short_2} pour ces filtres.',
    searchEmptyText: 'Pas de {term_skill_short_2} pour cette recherche.',
  },
  explorableModuleAvailable: 'De nouveaux modules à explorer',
  moduleCompleted: '%completed% sur %total% {term_module_2} terminés',
  moduleEnrolled: 'Inscription à %moduleCount% {term_module_1}',
  modulesEnrolled: 'Inscription à %moduleCount% {term_module_2}',
  noModules: 'Pas encore de {term_module_2}',
  seeSkillScoreCalculation: 'Voir comment ce score est calculé',
  selectASkill: 'Choisir votre {term_skill_short_1}',
  skillScore: 'Score de {term_skill_short_1}',
};
