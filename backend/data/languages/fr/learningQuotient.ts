import type { Texts } from '../texts.ts';

export const learningQuotient: Texts['learningQuotient'] = {
  achieved: 'Atteint',
  category: 'Catégorie',
  digitalLearning: 'Formation numérique',
  functional: 'Savoir-faire métier',
  learningQuotientTitle: 'Quotient de formation',
  overallLQScore: 'Score global',
  softSkill: 'Savoir-être',
  target: 'Objectif',
  title: 'Votre quotient de formation',
};
