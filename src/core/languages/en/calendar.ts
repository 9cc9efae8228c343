export const calendarTexts = {
  allReportees: 'All reportees',
  displayingCalendarFor: 'Calendar for',
  emptyView: {
    emptyTextForDate: 'No {term_module_2} are planned here.',
  },
  enrollText: 'Enroll',
  loadingCalendarModules: 'Loading your calendar…',
  loadingUpcomingModules: 'Loading upcoming modules…',
  managerFilterPrefix: 'My reportees (%managerType%)',
  myEnrolledModules: 'My {term_module_2}',
  otherUpcomingModules: 'Other upcoming {term_module_2}',
  title: 'Calendar',
};
