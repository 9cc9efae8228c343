import { useRef } from 'react';
import { readingColumn } from '../../ui/columns';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../../ui/filters/AppTwoLevelFilters';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import type { SortOrder } from '../../ui/filters/sortKeys';
import { type BuzzFilterCategory, BuzzFilterHelper } from './BuzzFilterHelper';

interface BuzzFilterControlsProps {
  /** The bar is empty while its options load: it keeps the place, so that nothing moves when they come. */
  isLoading: boolean;
  filterCategories: BuzzFilterCategory[];
  filterCount: number;
  selectedSortOption: number;
  order: SortOrder | undefined;
  onFilterApply: (categories: BuzzFilterCategory[]) => void;
  onFilterReset: () => void;
  onSort: (key: number, order?: SortOrder) => void;
}

/** The bar that sorts and filters the feed, with what it opens. */
export function BuzzFilterControls(props: BuzzFilterControlsProps) {
  const { isLoading, filterCategories, filterCount, selectedSortOption, order } = props;
  const filters = useRef<ModalBoxHandle>(null);
  const sorts = useRef<ModalBoxHandle>(null);
  const options = BuzzFilterHelper.getSortOptions();
  return (
    <>
      <FilterSortButton
        showSort={!isLoading}
        showFilter={!isLoading}
        sortBy={options.find(({ key }) => key === selectedSortOption)?.display}
        filterCount={filterCount}
        onPressSortButton={() => sorts.current?.open()}
        onPressFilterButton={() => filters.current?.open()}
        containerStyle={readingColumn}
      />
      <SortOptionsPopup
        ref={sorts}
        options={options}
        sortBy={selectedSortOption}
        orderBy={order}
        onSelect={props.onSort}
      />
      <AppTwoLevelFilters
        forwardedRef={filters}
        categories={filterCategories}
        multiSelectOptionEnabled
        canChangeExternally
        filterCount={filterCount}
        levelOneStyle={{ height: filterCategories.length * FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
        onApply={(categories) => {
          filters.current?.close();
          props.onFilterApply(categories as BuzzFilterCategory[]);
        }}
        onReset={() => {
          filters.current?.close();
          props.onFilterReset();
        }}
        onCancel={() => filters.current?.close()}
      />
    </>
  );
}
