import type { Texts } from '../texts.ts';

export const myReportees: Texts['myReportees'] = {
  metricsCalendar: 'Indicateurs : %userName%',
  myCoachingCircle: 'Mon cercle de coaching',
  reporteeTree: 'Tout voir',
  title: 'Mes collaborateurs',
  viewingAs: 'Affichage en tant que',
};
