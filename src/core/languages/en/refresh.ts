export const refreshTexts = {
  refreshBanner: 'What you see here may be up to {0} old. Refresh to get the latest.',
  refreshButton: 'Refresh',
  refreshMessage:
    'To open faster, the app reuses what it has loaded for up to {0}. Refresh now to get the latest.',
  refreshTitle: 'Get the latest?',
  refreshToolTip: 'You can refresh again in {time} seconds.',
};
