import type { Texts } from '../texts.ts';

export const drawer: Texts['drawer'] = {
  alert: {
    importantUpdate: 'Mise à jour importante',
  },
  cannotLogoutText: 'Impossible de vous déconnecter. Réessayez.',
  changeLanguage: 'Changer de langue',
  chatSupport: 'Discuter avec l’assistance',
  chatUnavailable: 'Les discussions ne sont pas disponibles dans cette version de l’application.',
  classroomCompletion: '{term_classroom_module_1} : à terminer',
  completedModulesTitle: '{term_module_2} terminés',
  defectHistory: 'Historique des incidents',
  exitAlertMessage: 'Voulez-vous fermer l’application ?',
  exploreTitle: 'Explorer',
  failedFetchingAllUDFs: 'Certains détails n’ont pas pu être chargés. Réessayez.',
  HomeTitle: 'Accueil',
  liveEventsTitle: 'Événements en direct',
  liveNowTitle: 'En direct',
  logOutElsewhere: 'Votre session vient d’une autre application. Déconnectez-vous dans cette application.',
  logoutMessage: 'Déconnexion…',
  logoutText: 'Se déconnecter',
  moduleTitle: 'Mes {term_module_2}',
  peopleAnalyticsTitle: 'Suivi des équipes',
  profileTitle: 'Mon profil',
  skillTitle: '{term_skill_full_2}',
  walletTitle: 'Mon portefeuille',
  yourLearningDashboard: 'Votre tableau de bord',
};
