import type { Texts } from '../texts.ts';

export const metrics: Texts['metrics'] = {
  alert: {
    failedToGetKpiSummary: 'Impossible de charger le rapport. Réessayez.',
  },
  countWithWeeks: '%count% semaines',
  dateText: 'Date :',
  finalScore: 'Score final :',
  kpi: 'KPI',
  score: 'Score',
  target: 'Objectif',
  totalScore: 'Score total',
  totalScoreAcrossMonths: 'Scores par semaine, les plus récents d’abord',
  weeklyReport: 'Rapport hebdomadaire',
  weekWithCount: 'Semaine %count%',
};
