export const newSearchTexts = {
  // `oldSearchExpiryPopupInfo` follows directly.
  note: 'Note: ',
  oldSearchExpiryPopupDescription: 'Find what you need faster, with better results.',
  oldSearchExpiryPopupInfo: 'the old search will go away soon.',
  oldSearchExpiryPopupTitle: 'Try the new search',
  switchNow: 'Switch now',
};
