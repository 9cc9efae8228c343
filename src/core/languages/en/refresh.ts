export const refreshTexts = {
  refreshBanner: 'What you see here may be up to {0} old. Refresh to get the latest.',
  refreshButton: 'Refresh',
  refreshMessage:
    'To open faster, the app may show information that is up to {0} old. Refresh now to get the latest.',
  refreshTitle: 'Get the latest?',
  refreshToolTip: 'You can refresh again in {time} seconds.',
};
