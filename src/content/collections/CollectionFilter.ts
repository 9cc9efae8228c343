import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { FilterCategory, FilterCategoryOption } from '../../ui/filters/FilterCategory';
import type { SortOption } from '../../ui/filters/SortOptionsPopup';
import { CONTENT_COLLECTION_SORT_KEYS } from '../../ui/filters/sortKeys';

/** A filter category in the format that the server expects. */
export interface ChosenFilter {
  id: string | undefined;
  label: '';
  options: FilterCategoryOption[];
}

export const CollectionFilter = {
  /** The options selected in the filter panel, and how many there are. */
  getFilteredCollections(categories: FilterCategory[]) {
    const collectionFilters = categories
      .map(
        ({ id, options }): ChosenFilter => ({
          id,
          label: '',
          options: options.filter(({ isSelected }) => isSelected),
        }),
      )
      .filter(({ options }) => options.length > 0);
    const filterCount = collectionFilters.reduce((count, { options }) => count + options.length, 0);
    return { collectionFilters, filterCount };
  },

  getSortOptions(): SortOption[] {
    const { A_TO_Z, Z_TO_A, RECENTLY_ADDED, TRENDING } = CONTENT_COLLECTION_SORT_KEYS;
    const { sortAtoZ, sortZtoA, recency, trending } = CurrentLanguage.Language.contentCollection.sortKeys;
    return [
      { key: A_TO_Z, display: fillTerms(sortAtoZ) },
      { key: Z_TO_A, display: fillTerms(sortZtoA) },
      { key: RECENTLY_ADDED, display: fillTerms(recency) },
      { key: TRENDING, display: fillTerms(trending) },
    ];
  },
};
