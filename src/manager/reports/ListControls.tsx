import { type RefObject, useRef } from 'react';
import { useLazyBox } from '../../shell/useLazyBox';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppTwoLevelFilters } from '../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { type SortOption, SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import type { SortOrder } from '../../ui/filters/sortKeys';
import type { ListRef } from '../../ui/lists/List';

export interface Sort {
  by: string;
  order: SortOrder;
}

interface ListControlsProps {
  /** Scrolls to its top after each choice: the new first rows may be above those that were in view. */
  list: RefObject<ListRef<any> | null>;
  categories: FilterCategory[];
  filterCount: number;
  /** Called with the new choice. Without any selected option, the filter is off. */
  onFilter: (categories: FilterCategory[]) => void;
  sorts: SortOption[];
  sort: Sort;
  onSort: (sort: Sort) => void;
  /** True if there are rows to sort. */
  canSort: boolean;
}

/** The bar below a list, with buttons to filter and to sort it. */
export function ListControls(props: ListControlsProps) {
  const { categories, filterCount, onFilter, sorts, sort, onSort, canSort } = props;
  const panel = useLazyBox();
  const popup = useRef<ModalBoxHandle>(null);
  const showFirst = () => props.list.current?.scrollToOffset({ offset: 0, animated: true });
  const filter = (chosen: FilterCategory[]) => {
    panel.close();
    onFilter(chosen);
    showFirst();
  };
  return (
    <>
      <FilterSortButton
        sortBy={sorts.find(({ key }) => key === sort.by)?.display}
        enableSort={canSort}
        onPressSortButton={() => popup.current?.open()}
        showFilter={categories.length > 0}
        filterCount={filterCount}
        onPressFilterButton={panel.open}
      />
      {panel.isNeeded && (
        <AppTwoLevelFilters
          forwardedRef={panel.ref}
          categories={categories}
          filterCount={filterCount}
          multiSelectOptionEnabled
          onCancel={panel.close}
          onApply={filter}
          onReset={filter}
        />
      )}
      <SortOptionsPopup
        ref={popup}
        options={sorts}
        sortBy={sort.by}
        orderBy={sort.order}
        enableSort={canSort}
        onSelect={(by, order = sort.order) => {
          onSort({ by, order });
          showFirst();
        }}
      />
    </>
  );
}
