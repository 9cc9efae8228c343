import type { Texts } from '../texts.ts';

export const recommendedModules: Texts['recommendedModules'] = {
  addSkills: 'Ajouter des {term_skill_short_2}',
  basedOnManagerLikesEmptyMessageTitle: 'Pas encore de {term_module_2} ici. Revenez bientôt.',
  basedOnSearchEmptyMessageDescription:
    'Cherchez quelque chose, et nous trouverons d’autres contenus du même genre.',
  basedOnSearchEmptyMessageTitle: 'Que voulez-vous apprendre ?',
  basedOnSkillsEmptyMessageDescription:
    'Ajoutez des {term_skill_short_2} pour recevoir des {term_module_2} qui vous conviennent.',
  basedOnSkillsEmptyMessageTitle: 'Pas encore de {term_module_2} pour vos {term_skill_short_2}',
};
