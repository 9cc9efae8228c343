import { useRef } from 'react';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { showSnackbar } from '../core/notices';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import type { ModalBoxHandle } from '../ui/dialogs/AppModalBox';
import {
  AppTwoLevelFilters,
  FILTER_ITEM_HEIGHT,
  FILTER_OFFSET_HEIGHT,
} from '../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../ui/filters/FilterCategory';
import { FilterSortButton } from '../ui/filters/FilterSortButton';

interface SkillFilterBarProps {
  categories: FilterCategory[];
  filterCount: number;
  onChange: (categories: FilterCategory[]) => void;
  /** The label of the current sort, for lists that can be sorted. */
  sortBy?: string;
  onPressSortButton?: () => void;
  /** Whether "Reset" also closes the filters. */
  isClosedByReset?: boolean;
}

/** A bar with the button that opens the filters of a skill list; it shows how many are set. */
export function SkillFilterBar(props: SkillFilterBarProps) {
  const { categories, filterCount, onChange, sortBy, onPressSortButton, isClosedByReset = false } = props;
  const panel = useRef<ModalBoxHandle>(null);
  const close = () => panel.current?.close();
  return (
    <>
      <FilterSortButton
        showSort={Boolean(onPressSortButton)}
        showFilter={categories.length > 0}
        sortBy={sortBy}
        onPressSortButton={onPressSortButton}
        filterCount={filterCount}
        onPressFilterButton={() => panel.current?.open()}
      />
      <AppTwoLevelFilters
        forwardedRef={panel}
        categories={categories}
        filterCount={filterCount}
        canChangeExternally
        levelOneStyle={{ height: categories.length * FILTER_ITEM_HEIGHT + FILTER_OFFSET_HEIGHT }}
        onCancel={close}
        onApply={(chosen) => {
          onChange(chosen);
          close();
        }}
        onReset={() => {
          onChange([]);
          if (isClosedByReset) close();
          showSnackbar({
            text: CurrentLanguage.Language.filter.filterResetText,
            backgroundColor: CurrentTheme.Theme.NEUTRALCOLOR,
          });
        }}
      />
    </>
  );
}
