/** The names of the icons in headers, as screen readers speak them. */
export const headerTexts = {
  allModules: 'All {term_module_2}',
  callBack: 'Request a callback',
  calendarView: 'Show as calendar',
  download: 'Download',
  fullScreen: 'Full screen',
  information: 'More information',
  listView: 'Show as list',
  menu: 'Menu',
  moreLearning: 'Find more to learn',
  rate: 'Rate',
  ruleBook: 'How points are earned',
  share: 'Share',
  viewAs: 'View as',
  voiceSearch: 'Search by voice',
};
