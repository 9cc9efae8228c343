import { useEffect, useRef, useState } from 'react';
import type { FilterCategory, FilterCategoryOption } from './FilterCategory';
import {
  carryChoices,
  countSelected,
  deselectAll,
  deselectUnlocked,
  prepareCategories,
  replaceAt,
  searchOptions,
  toggleOption,
} from './filterSelection';
import { isChosenOnce } from './isChosenOnce';
import { labelOf } from './labelOf';
import { leaderboardFilterValues } from './leaderboardFilters';

/** How long to wait for a search on the server, in milliseconds. After that, the options are shown again. */
const SEARCH_LIMIT = 20_000;

interface FacetSearchRequest {
  facetSearch: { fieldName?: string; mustInclude: any[]; searchTerm: string };
}

export type FacetSearch = (
  request: FacetSearchRequest,
  onResult: (reply: any) => void,
  onFailure: () => void,
) => unknown;

interface FilterPanelOptions {
  categories: FilterCategory[];
  filterCount?: number;
  unsortedOptions?: string[];
  multiSelectOptionEnabled?: boolean;
  onToggleCheckBox?: (option: FilterCategoryOption, categories: FilterCategory[]) => void;
  onSearch?: FacetSearch;
}

/** Reads the options from the reply of a search on the server. */
const readOptions = (reply: any, chosen: any[]): FilterCategoryOption[] | undefined =>
  reply?.filters?.[0]?.options?.map((option: FilterCategoryOption) => ({
    ...option,
    label: option.count ? `${labelOf(option.label)} (${option.count})` : labelOf(option.label),
    isSelected: chosen.includes(option.value),
  }));

/** The panel's working copy of the filters. The screen gets them only when they are applied. */
export function useFilterPanel(options: FilterPanelOptions) {
  const { categories, unsortedOptions, multiSelectOptionEnabled = false } = options;
  const filterCount = options.filterCount ?? countSelected(categories);
  const prepare = () => prepareCategories(categories, unsortedOptions);
  const [working, setWorking] = useState(prepare);
  /** The categories without the user's latest choices, to find out what has been changed. */
  const settled = useRef(working);
  const [count, setCount] = useState(filterCount);
  const [current, setCurrent] = useState(0);
  const [isSearching, setIsSearching] = useState(false);
  const lastSearch = useRef(0);
  const searchLimit = useRef<ReturnType<typeof setTimeout>>(undefined);

  const forgetSearch = () => {
    lastSearch.current += 1;
    clearTimeout(searchLimit.current);
  };
  const endSearch = () => {
    forgetSearch();
    setIsSearching(false);
  };
  const settle = (next: FilterCategory[]) => {
    settled.current = next;
    setWorking(next);
  };
  const restart = () => {
    settle(prepare());
    setCount(filterCount);
    endSearch();
  };
  /**
   * Takes over changed categories but keeps the user's choices: a list may still be loading behind the panel.
   */
  const renew = () => {
    const next = prepare();
    const chosen = carryChoices(next, settled.current, working);
    settle(next);
    setWorking(chosen);
    setCount(filterCount + countSelected(chosen) - countSelected(next));
    endSearch();
  };

  // Screens pass a new but equal list at each render, so the content is compared.
  const content = JSON.stringify(categories);
  const shown = useRef(content);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when `content` differs
  useEffect(() => {
    if (shown.current === content) return;
    shown.current = content;
    renew();
    setCurrent((index) => Math.min(index, Math.max(0, categories.length - 1)));
  }, [content]);
  useEffect(() => setCount(filterCount), [filterCount]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs only when the panel is unmounted
  useEffect(() => forgetSearch, []);

  const change = (option: FilterCategoryOption, next: FilterCategory[]) => {
    setWorking(next);
    options.onToggleCheckBox?.(option, next);
  };

  const press = (option: FilterCategoryOption) => {
    const category = working[current];
    const isSingle = isChosenOnce(category) || !multiSelectOptionEnabled;
    const next = replaceAt(working, current, () => toggleOption(category, option, isSingle));
    // `filterCount` may count categories instead of options, so each further choice is added to it.
    setCount(isSingle ? countSelected(next) : count + (option.isSelected ? -1 : 1));
    change(option, next);
  };

  const setRange = (option: FilterCategoryOption, isSelected: boolean) => {
    const next = replaceAt(working, current, (category) => ({
      ...category,
      options: category.options.map((other) => {
        if (other.type === leaderboardFilterValues.LEADERBOARD_CUSTOM_RANGE) return { ...option, isSelected };
        return isChosenOnce(category) ? { ...other, isSelected: false } : other;
      }),
    }));
    change(option, next);
  };

  /**
   * Searches the options of the current category. The category keeps the text of that search, not one that
   * was only typed.
   */
  const search = (text: string) => {
    const { onSearch } = options;
    const searched = current;
    if (!onSearch) {
      setWorking((held) =>
        replaceAt(held, searched, (category) => ({ ...searchOptions(category, text), searchText: text })),
      );
      return;
    }
    const { label, options: shownOptions } = working[searched];
    const mustInclude = shownOptions.flatMap(({ isSelected, value }) => (isSelected ? [value] : []));
    forgetSearch();
    const number = lastSearch.current;
    const isNewest = () => number === lastSearch.current;
    const fail = () => {
      if (isNewest()) endSearch();
    };
    const finish = (reply: any) => {
      if (!isNewest()) return;
      const found = readOptions(reply, mustInclude);
      if (found)
        setWorking((held) =>
          replaceAt(held, searched, (category) => ({ ...category, options: found, searchText: text })),
        );
      endSearch();
    };
    setIsSearching(true);
    searchLimit.current = setTimeout(fail, SEARCH_LIMIT);
    const facetSearch = { fieldName: label, mustInclude, searchTerm: text.trim() };
    Promise.resolve(onSearch({ facetSearch }, finish, fail)).catch(fail);
  };

  const clear = () => {
    const cleared = deselectUnlocked(working);
    settle(cleared);
    setCount(countSelected(cleared));
    return deselectAll(working);
  };

  return {
    working,
    count,
    current,
    setCurrent,
    isSearching,
    restart,
    settle,
    press,
    setRange,
    search,
    clear,
  };
}
