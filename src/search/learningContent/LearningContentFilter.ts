import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { countSelected } from '../../ui/filters/filterSelection';
import type { SortOption } from '../../ui/filters/SortOptionsPopup';
import { LEARNING_CONTENT_SORT_KEYS } from '../../ui/filters/sortKeys';
import type { LearningContentFacetFilter } from './requests';

export const LearningContentFilter = {
  /** The options selected in the filter panel, in the format that the server expects. */
  getFilteredContent(categories: FilterCategory[]) {
    const learningContentFilters = categories
      .map(
        ({ label: fieldName = '', options }): LearningContentFacetFilter => ({
          fieldName,
          options: options.filter(({ isSelected }) => isSelected),
          searchTerm: '',
          isTruncated: false,
        }),
      )
      .filter(({ options }) => options.length > 0);
    return { learningContentFilters, filterCount: countSelected(categories) };
  },

  getSortOptions(): SortOption[] {
    const { relevance, recentlyAdded } = CurrentLanguage.Language.filter;
    return [
      { key: LEARNING_CONTENT_SORT_KEYS.RELEVANCE, display: relevance },
      { key: LEARNING_CONTENT_SORT_KEYS.RECENTLY_ADDED, display: recentlyAdded },
    ];
  },
};
