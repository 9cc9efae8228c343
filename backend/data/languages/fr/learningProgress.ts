import type { Texts } from '../texts.ts';

export const learningProgress: Texts['learningProgress'] = {
  assignedSkills: '{term_skill_short_2} attribuées',
  certificates: 'Certificats obtenus',
  contentFolders: 'Dossiers de contenus',
  kpiScore: 'Score de performance',
  learningTime: 'Temps de formation',
  metricsCalendar: 'Votre calendrier d’indicateurs',
  missedModules: '{term_module_2} manqués',
  ownSkills: '{term_skill_short_2} de votre choix',
  posts: 'Publications dans {term_buzz_1}',
  rank: 'Rang au classement',
  scorecard: 'Voir ma fiche de scores',
  scorecard2: 'Voir ma fiche de scores LAP',
};
