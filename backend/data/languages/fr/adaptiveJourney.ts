import type { Texts } from '../texts.ts';

export const adaptiveJourney: Texts['adaptiveJourney'] = {
  absent: 'Absent',
  congratulationsText: 'Félicitations',
  currentSkillScore: 'Score actuel de {term_skill_short_1}',
  discoverMore: 'Découvrir plus',
  exploreMoreSkills: 'Explorer plus de {term_skill_short_2}',
  failedFetchingLearningItems: 'Impossible de charger vos formations. Réessayez.',
  failedFetchingRecommendedLearningItems:
    'Impossible de charger les {term_module_2} que nous vous conseillons. Réessayez.',
  failedFetchingSkills: 'Impossible de charger les compétences. Réessayez.',
  failedFetchingText: 'Impossible de charger votre {term_journey_1}. Réessayez.',
  journeyDone: 'Félicitations, %name% ! Vous avez terminé votre {term_journey_1}.',
  journeySuccessfullyCompleted: 'Vous avez terminé ce {term_journey_1}.',
  learningAgilityScore: 'Score d’agilité d’apprentissage',
  learningHours: 'Heures de formation',
  moreModules: 'Voir %length% %module%',
  recommendedHeader: '%length% %recommendedTitle% pour vous',
  recommendedInfo:
    'Nous avons choisi ces contenus pour vous aider à améliorer votre score dans cette compétence.',
  recommendedSkill: '{term_skill_short_1} pour vous',
  recommendedSkillDescription:
    'Nous vous la conseillons parce que c’est ce qui vous aidera le plus dans votre parcours en ce moment.',
  recommendedSkills: '{term_skill_short_2} pour vous',
  scorecard: 'Fiche de scores',
  searchSkill: 'Rechercher des {term_skill_short_2}',
  skillInfo: 'Voyez où vous en êtes dans cette {term_skill_short_1}.',
  skillName: 'Nom de {term_skill_short_1}',
  skillScore: 'Score de {term_skill_short_1}',
  sortRemainingLearningHrs: 'Heures de formation restantes',
  startMessageMoreSkills: '%skillCount% {term_skill_short_2} vous attendent. Commencez maintenant.',
  startMessageOneSkill: '%skillCount% {term_skill_short_1} vous attend. Commencez maintenant.',
  yourJourneyNotStarted: 'Votre {term_journey_1} vous attend.',
  zeroCompletionModules: 'Vos {term_module_2} vous attendent. Commencez par le premier.',
};
