import { type Ref, useEffect, useRef, useState } from 'react';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailure } from '../../core/showFailure';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppTwoLevelFilters } from '../../ui/filters/AppTwoLevelFilters';
import type { FilterCategory } from '../../ui/filters/FilterCategory';
import type { SelectedFacet } from '../../ui/filters/searchFacets';

const PAUSE = 500;

interface ContextAwareFilteringProps<Params> {
  /** Opens and closes the panel. */
  filterRef: Ref<ModalBoxHandle>;
  filterCategories: FilterCategory[];
  /** The categories without any filter, which "Reset" goes back to. */
  initialFiltersCategories: FilterCategory[];
  filterCount: number;
  onApply: (categories: FilterCategory[]) => void;
  onCancel: () => void;
  getSearchParamsAndUpdatedFacets: (categories: FilterCategory[]) => {
    searchParams: Params;
    updatedFacets: SelectedFacet[];
  };
  /** Loads how many results each option would give, together with the options ticked so far. */
  onTriggerOfDebounce: (
    searchParams: Params,
    updatedFacets: SelectedFacet[],
  ) => Promise<{ selectedFacets: SelectedFacet[]; contextAwareCategories: FilterCategory[] }>;
  isSectionWise?: boolean;
}

/** The filter panel of a search. Ticking an option updates the number of results beside all of them. */
export function AppContextAwareTwoLevelFiltering<Params>(props: ContextAwareFilteringProps<Params>) {
  const { filterCategories, filterCount, initialFiltersCategories } = props;
  const [shown, setShown] = useState({ categories: filterCategories, count: filterCount });
  const [isUpdating, setUpdating] = useState(false);
  const isEdited = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const lastRefresh = useRef(0);

  /** Cancels the planned update of the counts and ignores the reply to a running one. */
  const callOff = () => {
    clearTimeout(timer.current);
    lastRefresh.current += 1;
    isEdited.current = false;
    setUpdating(false);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: only when the parent has loaded new categories
  useEffect(() => {
    setShown({ categories: filterCategories, count: filterCount });
    return callOff;
  }, [filterCategories, filterCount]);

  const refresh = async (categories: FilterCategory[]) => {
    isEdited.current = false;
    const number = ++lastRefresh.current;
    const isNewest = () => number === lastRefresh.current;
    setUpdating(true);
    try {
      const { searchParams, updatedFacets } = props.getSearchParamsAndUpdatedFacets(categories);
      const reply = await props.onTriggerOfDebounce(searchParams, updatedFacets);
      if (!isNewest()) return;
      setShown({ categories: reply.contextAwareCategories, count: reply.selectedFacets.length });
    } catch {
      if (isNewest()) showFailure(CurrentLanguage.Language.filter.updatingFiltersFailed);
    }
    if (isNewest()) setUpdating(false);
  };
  const refreshSoon = (categories: FilterCategory[]) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => void refresh(categories), PAUSE);
  };

  return (
    <AppTwoLevelFilters
      forwardedRef={props.filterRef}
      categories={shown.categories}
      filterCount={shown.count}
      canShowLoadingMask={isUpdating}
      isSectionWise={props.isSectionWise}
      onToggleCheckBox={(_, categories) => {
        // Ignore the reply to a running update: it would undo this tick.
        lastRefresh.current += 1;
        isEdited.current = true;
        refreshSoon(categories);
      }}
      onScrollOfCategoryValuesList={(_, categories) => isEdited.current && refreshSoon(categories)}
      onApply={(categories) => {
        callOff();
        props.onApply(categories);
      }}
      onCancel={() => {
        callOff();
        setShown({ categories: filterCategories, count: filterCount });
        props.onCancel();
      }}
      onReset={() => {
        callOff();
        setShown({ categories: initialFiltersCategories, count: 0 });
      }}
    />
  );
}
