export const contentCollectionTexts = {
  collectionEmptyMessage: 'New content will show up here.',
  collectionEmptyMessageTitle: 'Nothing in this collection yet',
  filters: {
    status: 'Status',
  },
  go1Info: 'These collections come from an outside provider.',
  importedCollectionTitle: 'Imported',
  importedTooltipInfo: 'Collections from outside providers',
  inHouseCollectionTitle: 'In-house',
  inHouseTooltipInfo: 'Collections put together by your organization',
  noLimitText: 'No time limit',
  restrictedText: 'Not available to you',
  sortKeys: {
    recency: 'Recently added',
    sortAtoZ: 'Name: A to Z',
    sortZtoA: 'Name: Z to A',
    trending: 'Trending',
  },
  startedText: 'Started',
  title: 'Content collections',
};
