export const metricsTexts = {
  alert: {
    failedToGetKpiSummary: 'The report couldn’t be loaded. Please try again.',
  },
  countWithWeeks: '%count% weeks',
  dateText: 'Date:',
  finalScore: 'Final score:',
  kpi: 'KPI',
  score: 'Score',
  target: 'Target',
  totalScore: 'Total score',
  totalScoreAcrossMonths: 'Scores over the weeks, newest first',
  weeklyReport: 'Weekly report',
  weekWithCount: 'Week %count%',
};
