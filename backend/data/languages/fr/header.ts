import type { Texts } from '../texts.ts';

export const header: Texts['header'] = {
  allModules: 'Tous les {term_module_2}',
  callBack: 'Demander à être rappelé',
  calendarView: 'Vue calendrier',
  download: 'Télécharger',
  fullScreen: 'Plein écran',
  information: 'Plus d’informations',
  listView: 'Vue liste',
  menu: 'Menu',
  moreLearning: 'Trouver d’autres formations',
  rate: 'Noter',
  ruleBook: 'Comment gagner des points',
  share: 'Partager',
  viewAs: 'Voir en tant que',
  voiceSearch: 'Recherche vocale',
};
