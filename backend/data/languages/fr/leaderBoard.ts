import type { Texts } from '../texts.ts';

export const leaderBoard: Texts['leaderBoard'] = {
  alert: {
    insufficientPointsToRedeem: 'Vous n’avez pas encore assez de points à échanger.',
  },
  collectPointsAndRedeem: 'Gagnez et échangez',
  conversionText: 'Chaque point de formation vaut %conversionFactor% ici.',
  emptyRanking: 'Personne n’a encore de points ici.',
  failedFetchingUsers: 'Impossible de charger le classement. Réessayez.',
  fromPeriod: 'De',
  fromTimePeriod: 'Choisir le mois',
  myPoints: 'Mes points',
  pointShort: 'pt',
  pointsShort: 'pts',
  profileOfUser: 'Profil : %userFullName%',
  redeem: 'Échanger',
  redemptionFailed: 'Impossible d’ouvrir les récompenses. Réessayez.',
  redeemedText: 'Échangés',
  scoreInPoints: '%score% pts',
  skillsCountForAllTime: 'Les points par {term_skill_short_1} comptent pour toute la période.',
  timePeriod: 'Période',
  title: 'Classement',
  toPeriod: 'À',
  toTimePeriod: 'Choisir le mois',
  userRankMessage: '%userFullName% : rang %userRank%.',
};
