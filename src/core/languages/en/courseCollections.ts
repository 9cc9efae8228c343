export const courseCollectionsTexts = {
  allCollections: 'All collections',
  curatedForMe: 'Picked for me',
  openForAll: 'Open to all',
};
