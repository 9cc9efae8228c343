import { useRef } from 'react';
import { ModuleBatch } from '../../../models/classroom/ModuleBatch';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../../ui/filters/FilterCategory';
import { FilterSortButton } from '../../../ui/filters/FilterSortButton';
import { ModuleFilterHelper } from '../../../ui/filters/ModuleFilterHelper';
import { type SortOption, SortOptionsPopup } from '../../../ui/filters/SortOptionsPopup';

const { ALL } = ModuleBatch.FilterEnrolledStatus;

interface ModuleBatchSortAndFilterProps {
  /** One of `ModuleBatch.FilterEnrolledStatus`. */
  selectedFilterOption: number;
  selectedSortOption: SortOption;
  onFilterApply: (value: number) => void;
  onSort: (option: SortOption) => void;
}

/** The bar that sorts and filters the list of batches. */
export function ModuleBatchSortAndFilter(props: ModuleBatchSortAndFilterProps) {
  const { selectedFilterOption, selectedSortOption, onFilterApply, onSort } = props;
  const filters = useRef<ModalBoxHandle>(null);
  const sorts = useRef<ModalBoxHandle>(null);
  const sortOptions = ModuleFilterHelper.getBatchSortOptions();
  const categories = ModuleFilterHelper.getBatchFilterOptions().map((category) => ({
    ...category,
    options: category.options.map((option) => ({
      ...option,
      isSelected: option.value === selectedFilterOption,
    })),
  }));

  const apply = ([category]: FilterCategory[]) => {
    filters.current?.close();
    const chosen = category?.options.findLast(({ isSelected }) => isSelected);
    if (category || selectedFilterOption !== ALL) onFilterApply(chosen?.value ?? ALL);
  };
  return (
    <>
      <FilterSortButton
        sortBy={selectedSortOption.display}
        filterCount={selectedFilterOption === ALL ? 0 : 1}
        onPressSortButton={() => sorts.current?.open()}
        onPressFilterButton={() => filters.current?.open()}
      />
      <SortOptionsPopup
        ref={sorts}
        options={sortOptions}
        sortBy={selectedSortOption.key}
        orderBy={selectedSortOption.order}
        renderArrowImage={false}
        onSelect={(key) => {
          const option = sortOptions.find((one) => one.key === key);
          if (option) onSort(option);
        }}
      />
      <AppTwoLevelFilters
        forwardedRef={filters}
        categories={categories}
        multiSelectOptionEnabled
        canChangeExternally
        levelOneStyle={{ height: categories.length * FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
        onApply={apply}
        onReset={() => apply([])}
        onCancel={() => filters.current?.close()}
      />
    </>
  );
}
