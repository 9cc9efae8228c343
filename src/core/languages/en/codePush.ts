export const codePushTexts = {
  tuvessaUpdateAvailableMessage: 'The app has been improved. Refresh it to get the new version.',
  appUpToDate: 'You have the latest version.',
  later: 'Later',
  newUpdateAvailable: 'New update available',
  progressPercentage: '%percentage% done',
  refreshNow: 'Refresh now',
  update: 'Update',
  updateAvailable: 'Update available',
  updateAvailableMessage: 'A new version of the app is ready. It only takes a moment.',
  updateNow: 'Update now',
  updating: 'Updating…',
};
