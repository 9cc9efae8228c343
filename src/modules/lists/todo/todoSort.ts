import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { SortOption } from '../../../ui/filters/SortOptionsPopup';
import { MODULE_SORT_OPTION_KEYS, SORT_ORDER_TYPES } from '../../../ui/filters/sortKeys';

const { DUE_DATE, ENROLLMENT_DATE, RECENTLY_ACCESSED, IMPORTANCE } = MODULE_SORT_OPTION_KEYS;
const { ASCENDING } = SORT_ORDER_TYPES;

export function getSortOptions(): SortOption[] {
  const { filter } = CurrentLanguage.Language;
  return [
    { key: DUE_DATE, display: filter.dueDate, order: ASCENDING },
    { key: ENROLLMENT_DATE, display: filter.enrollmentDate, order: ASCENDING },
    { key: RECENTLY_ACCESSED, display: filter.recentlyAccessed },
  ];
}

/** The name of a sort order. One that the app doesn't offer is shown by its key. */
export const getSortLabel = (sortBy: string): string =>
  getSortOptions().find(({ key }) => key === sortBy)?.display ?? sortBy;

/** The server expects the direction inside the key: "dueDateDesc". */
export function getSortByValueForApi(sortBy: string, orderBy: string | undefined): string | null {
  if (sortBy === IMPORTANCE) return null;
  if (!sortBy || sortBy === RECENTLY_ACCESSED || orderBy === ASCENDING) return sortBy;
  return `${sortBy}Desc`;
}
