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
  /** The categories without any filter, which "Reset" goes back to. Empty while they are not known. */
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
  /** Whether the panel shows something that was neither applied nor cancelled. */
  const isUnapplied = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const lastRefresh = useRef(0);

  /** Cancels the planned update of the counts and ignores the reply to a running one. */
  const callOff = () => {
    clearTimeout(timer.current);
    lastRefresh.current += 1;
    isEdited.current = false;
    setUpdating(false);
  };
  useEffect(() => {
    // The next page of the results may arrive behind the open panel.
    if (!isUnapplied.current) setShown({ categories: filterCategories, count: filterCount });
  }, [filterCategories, filterCount]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when the panel is unmounted
  useEffect(() => callOff, []);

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
        isUnapplied.current = true;
        refreshSoon(categories);
      }}
      onScrollOfCategoryValuesList={(_, categories) => isEdited.current && refreshSoon(categories)}
      onApply={(categories) => {
        callOff();
        isUnapplied.current = false;
        props.onApply(categories);
      }}
      onCancel={() => {
        callOff();
        isUnapplied.current = false;
        setShown({ categories: filterCategories, count: filterCount });
        props.onCancel();
      }}
      onReset={(cleared) => {
        callOff();
        isUnapplied.current = true;
        const isKnown = initialFiltersCategories.length > 0;
        setShown({ categories: isKnown ? initialFiltersCategories : cleared, count: 0 });
        if (!isKnown) void refresh(cleared);
      }}
    />
  );
}
