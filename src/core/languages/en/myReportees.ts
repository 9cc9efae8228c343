export const myReporteesTexts = {
  metricsCalendar: '%userName%’s metrics',
  myCoachingCircle: 'My coaching circle',
  reporteeTree: 'View all',
  title: 'My reportees',
  viewingAs: 'Viewing as',
};
