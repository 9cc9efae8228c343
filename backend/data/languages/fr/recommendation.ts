import type { Texts } from '../texts.ts';

export const recommendation: Texts['recommendation'] = {
  noRecommendationAvailableNow:
    'Nous n’avons pas de recommandation pour vous pour le moment. Revenez bientôt.',
  noResultFound: 'Rien ici pour le moment',
  takeSkillAssessment: 'Passer l’évaluation de {term_skill_short_1}',
  unlockSection: 'Passez votre évaluation de {term_skill_short_1} pour voir ce que nous vous conseillons.',
};
