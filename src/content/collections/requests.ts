import { AppHelper } from '../../core/AppHelper';
import { readList, readRecords, withList, withNumbers } from '../../core/lib/readValues';
import { urlPart } from '../../core/lib/urlPart';
import { expectList, expectReply } from '../../core/requests/expectReply';
import { getJson, postJson } from '../../core/requests/request';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import type { SortOrder } from '../../ui/filters/sortKeys';
import type { ChosenFilter } from './CollectionFilter';
import type { CollectionDetail, ContentCollection } from './ContentCollection';

interface CollectionSearch {
  searchText: string;
  offset: number;
  fetchCount: number;
  orderBy: string;
  orderByType: SortOrder;
  /** The selected filters, then that of the tab, which is empty for the organisation's own collections. */
  filters: (ChosenFilter | { id: string; options: { id: string }[] } | Record<string, never>)[];
}

const collectionsUrl = (path: string) =>
  AppHelper.getMicroServiceUrl(
    AppHelper.MicroServiceTypes.CONTENT_COLLECTION,
    `v1/content-collections/${path}`,
  );

export async function getCollectionDetail(collectionId: number | string): Promise<CollectionDetail> {
  const asked = getJson<CollectionDetail | null>(collectionsUrl(`${urlPart(collectionId)}/learner`));
  const collection = await expectReply(asked);
  return {
    ...collection,
    learningItems: readRecords(collection.learningItems).map((item) =>
      withNumbers(item, ['entityType', 'learningHours', 'completionStatus']),
    ),
  };
}

export async function getContentCollectionFilters(): Promise<FilterCategory[]> {
  const asked = getJson<FilterCategory[] | null>(collectionsUrl('learner-search-filters-V2'));
  return (await expectList(asked)).map((category) => ({
    ...category,
    options: readList(category.options),
  }));
}

export async function searchCollection(search: CollectionSearch) {
  const asked = expectReply(
    postJson<{ items: ContentCollection[]; hasNextPage: boolean } | null>(
      collectionsUrl('learner-search-V2'),
      search,
    ),
  );
  const reply = withList(await asked, 'items');
  return { ...reply, items: reply.items?.map((one) => withNumbers(one, ['status'])) };
}
