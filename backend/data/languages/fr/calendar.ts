import type { Texts } from '../texts.ts';

export const calendar: Texts['calendar'] = {
  allReportees: 'Tous les collaborateurs',
  dayParts: {
    Day: 'journée',
    Onwards: 'et après',
    Till: 'Jusqu’à',
    Whole: 'Toute la',
  },
  displayingCalendarFor: 'Calendrier pour',
  emptyView: {
    emptyTextForDate: 'Pas de {term_module_2} à cette date.',
  },
  enrollText: 'S’inscrire',
  forText: 'pour',
  loadingCalendarModules: 'Chargement de votre calendrier…',
  loadingUpcomingModules: 'Chargement des prochains modules…',
  loadingFailed: 'Impossible de charger une partie du calendrier.',
  managerFilterPrefix: 'Mes collaborateurs (%managerType%)',
  myEnrolledModules: 'Mes {term_module_2}',
  nextDay: '%time% (lendemain)',
  otherUpcomingModules: 'Autres {term_module_2} à venir',
  selectFilter: 'Choisir un filtre',
  selectMonth: 'Choisir le mois',
  selectOption: 'Choisir une option',
  showLater: 'Afficher les dates suivantes',
  showMonth: 'Afficher tout le mois',
  showEarlier: 'Afficher les dates précédentes',
  showWeek: 'Afficher une semaine',
  title: 'Calendrier',
};
