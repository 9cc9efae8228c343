import { useRef } from 'react';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { SortOptionsPopup } from '../../ui/filters/SortOptionsPopup';
import { type Chosen, type JourneySort, readChosen, selfEnrollableJourneyFilterCount } from './journeyFilter';

interface JourneyFilterComponentProps {
  /** The filters, with the chosen options marked `isSelected`. */
  categories: FilterCategory[];
  /** All choices, including those in categories that are not offered at the moment. */
  chosen: Chosen;
  onFilter: (chosen: Chosen) => void;
  sorts: JourneySort[];
  sort: JourneySort;
  onSort: (key: number) => void;
}

/** The bar that sorts and filters a list of journeys. Each sort option has a fixed direction. */
export function JourneyFilterComponent(props: JourneyFilterComponentProps) {
  const { categories, chosen, onFilter, sorts, sort, onSort } = props;
  const panel = useRef<ModalBoxHandle>(null);
  const popup = useRef<ModalBoxHandle>(null);
  const filter = (next: Chosen) => {
    panel.current?.close();
    onFilter(next);
  };
  return (
    <>
      <FilterSortButton
        sortBy={sort.display}
        filterCount={selfEnrollableJourneyFilterCount(readChosen(categories))}
        onPressSortButton={() => popup.current?.open()}
        onPressFilterButton={() => panel.current?.open()}
      />
      <SortOptionsPopup
        ref={popup}
        options={sorts}
        sortBy={sort.key}
        orderBy={sort.order}
        renderArrowImage={false}
        onSelect={onSort}
      />
      <AppTwoLevelFilters
        forwardedRef={panel}
        categories={categories}
        multiSelectOptionEnabled
        canChangeExternally
        levelOneStyle={{ height: categories.length * FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
        onApply={(next) => filter({ ...chosen, ...readChosen(next) })}
        onReset={(cleared) => filter(readChosen(cleared))}
        onCancel={() => panel.current?.close()}
      />
    </>
  );
}
