import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { type CourseCollection, UserCollectionTypes } from './requests';

const { OPEN_TO_ALL, CURATED_FOR_ME } = UserCollectionTypes;

/** A `filterId` of 0 stands for all collections. */
export const getFilteredLearningList = (collections: CourseCollection[], filterId: number) =>
  filterId === 0 ? collections : collections.filter(({ collectionType }) => collectionType === filterId);

/** The filters to choose from; none unless there are collections of both kinds. */
export function getCollectionFilters(collections: CourseCollection[]): { id: number; display: string }[] {
  const { allCollections, openForAll, curatedForMe } = CurrentLanguage.Language.courseCollections;
  const titles: [number, string][] = [
    [0, allCollections],
    [OPEN_TO_ALL, openForAll],
    [CURATED_FOR_ME, curatedForMe],
  ];
  const filters = titles.map(([id, title]) => ({
    id,
    title,
    count: getFilteredLearningList(collections, id).length,
  }));
  if (filters.some(({ count }) => count === 0)) return [];
  return filters.map(({ id, title, count }) => ({ id, display: `${title} (${count})` }));
}
