import { useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailure } from '../../core/showFailure';
import { useLazyBox } from '../../shell/useLazyBox';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import { FilterSortButton } from '../../ui/filters/FilterSortButton';
import { LoadingMask } from '../../ui/LoadingMask';
import { useIsMounted } from '../../ui/useIsMounted';
import { getUserFieldsSummary, type UserFieldFilter } from './requests';
import { getSelectedUDFsFilter, getUDFFilterConfig } from './userFieldFilters';

interface UserFieldFilterBarProps {
  filterCount: number;
  onFilterApply: (filters: UserFieldFilter[]) => void;
}

/** Filters a list of people by the organisation's own user fields, which load when the filter first opens. */
export function UserFieldFilterBar({ filterCount, onFilterApply }: UserFieldFilterBarProps) {
  const [filterCategories, setFilterCategories] = useState<FilterCategory[]>([]);
  const [isFilterLoading, setFilterLoading] = useState(false);
  const isMounted = useIsMounted();
  const panel = useLazyBox();

  const openPanel = async () => {
    if (filterCategories.length === 0) {
      setFilterLoading(true);
      try {
        setFilterCategories(getUDFFilterConfig(await getUserFieldsSummary()));
      } catch {
        if (isMounted.current) showFailure(CurrentLanguage.Language.common.alert.somethingWentWrong);
        return;
      } finally {
        setFilterLoading(false);
      }
    }
    panel.open();
  };
  const apply = (categories: FilterCategory[]) => {
    panel.close();
    setFilterCategories(categories);
    onFilterApply(getSelectedUDFsFilter(categories));
  };

  return (
    <>
      <FilterSortButton
        showSort={false}
        filterCount={filterCount}
        onPressFilterButton={() => void openPanel()}
      />
      {panel.isNeeded && (
        <AppTwoLevelFilters
          forwardedRef={panel.ref}
          categories={filterCategories}
          multiSelectOptionEnabled
          levelOneStyle={{ height: filterCategories.length * FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
          onCancel={panel.close}
          onReset={apply}
          onApply={apply}
        />
      )}
      {isFilterLoading && <LoadingMask />}
    </>
  );
}
