import { useRef } from 'react';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../../ui/filters/FilterCategory';
import { FilterSortButton } from '../../../ui/filters/FilterSortButton';
import { SortOptionsPopup } from '../../../ui/filters/SortOptionsPopup';
import type { SortOrder } from '../../../ui/filters/sortKeys';
import { useTodoContext } from './TodoContext';
import { getSortOptions } from './todoSort';

/** The bar that sorts and filters the to-do list. */
export function TodoFilterComponent() {
  const { state, dispatch } = useTodoContext();
  const { sortBy, sortByLabel, orderBy, filterCategories, selectedFiltersCount } = state;
  const sorts = useRef<ModalBoxHandle>(null);
  const filters = useRef<ModalBoxHandle>(null);
  const filter = (categories: FilterCategory[]) => {
    filters.current?.close();
    dispatch({ type: 'CHANGE_FILTER', filterCategories: categories });
  };
  return (
    <>
      <FilterSortButton
        sortBy={sortByLabel}
        filterCount={selectedFiltersCount}
        onPressSortButton={() => sorts.current?.open()}
        onPressFilterButton={() => filters.current?.open()}
      />
      <SortOptionsPopup
        ref={sorts}
        options={getSortOptions()}
        sortBy={sortBy}
        orderBy={orderBy?.toLowerCase() as SortOrder | undefined}
        onSelect={(key: string, order) => dispatch({ type: 'CHANGE_SORT', sortBy: key, orderBy: order })}
      />
      <AppTwoLevelFilters
        forwardedRef={filters}
        categories={filterCategories}
        multiSelectOptionEnabled
        canChangeExternally
        isClearAllEnabled={selectedFiltersCount > 0}
        levelOneStyle={{ height: filterCategories.length * FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
        onApply={filter}
        onReset={filter}
        onCancel={() => filters.current?.close()}
      />
    </>
  );
}
