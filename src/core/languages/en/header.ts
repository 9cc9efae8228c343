/** What the pictures in headers mean, for people who hear them. */
export const headerTexts = {
  calendarView: 'Show as calendar',
  download: 'Download',
  information: 'More information',
  listView: 'Show as list',
  menu: 'Menu',
  rate: 'Rate',
  ruleBook: 'How points are earned',
  share: 'Share',
  viewAs: 'View as',
  voiceSearch: 'Search by voice',
};
