import { containsText } from '../../core/lib/containsText';
import type { FilterCategory, FilterCategoryOption } from './FilterCategory';

const uniqueByValue = (options: FilterCategoryOption[]): FilterCategoryOption[] => {
  const seen = new Set<unknown>();
  return options.filter(({ value }) => !seen.has(value) && seen.add(value));
};

/** Tells the options of a category apart, even after they have been reloaded or created again. */
export const keyOf = ({ value, id }: FilterCategoryOption): string =>
  value !== null && typeof value === 'object' ? String(id ?? JSON.stringify(value)) : String(value);

const sortKey = ({ label }: FilterCategoryOption) =>
  String(label ?? '')
    .trim()
    .toLowerCase();

const sortByLabel = (options: FilterCategoryOption[]) =>
  options
    .map((option) => ({ option, key: sortKey(option) }))
    .sort((first, second) => (first.key === second.key ? 0 : first.key < second.key ? -1 : 1))
    .map(({ option }) => option);

/**
 * A copy of the categories for the panel to change: without duplicate options, and sorted by label unless
 * their order matters.
 */
export const prepareCategories = (
  categories: FilterCategory[],
  unsortedKeys: string[] = [],
): FilterCategory[] =>
  categories.map((category) => {
    const options = uniqueByValue((category.options ?? []).map((option) => ({ ...option })));
    const keepsOrder = category.canSkipSort || unsortedKeys.includes(category.key);
    return { ...category, options: keepsOrder ? options : sortByLabel(options) };
  });

export const countSelected = (categories: FilterCategory[]): number =>
  categories.reduce(
    (sum, { options }) => sum + (options ?? []).filter(({ isSelected }) => isSelected).length,
    0,
  );

export const replaceAt = <Item>(items: Item[], index: number, change: (item: Item) => Item): Item[] =>
  items.map((item, at) => (at === index ? change(item) : item));

/** Selects or deselects one option. Where only one may be chosen, the others are deselected. */
export const toggleOption = (
  category: FilterCategory,
  pressed: FilterCategoryOption,
  isSingleChoice: boolean,
): FilterCategory => ({
  ...category,
  options: category.options.map((option) => {
    if (option.value === pressed.value) return { ...option, isSelected: !option.isSelected };
    return isSingleChoice ? { ...option, isSelected: false } : option;
  }),
});

export const deselectAll = (categories: FilterCategory[]): FilterCategory[] =>
  categories.map((category) => ({
    ...category,
    options: category.options.map((option) => ({ ...option, isSelected: false })),
  }));

/** Whether the user may not change the option. */
export const isLocked = (category: FilterCategory, option: FilterCategoryOption): boolean =>
  Boolean(category.isNotAlowedToDeselect || option.isDisabled);

export const deselectUnlocked = (categories: FilterCategory[]): FilterCategory[] =>
  categories.map((category) => ({
    ...category,
    options: category.options.map((option) =>
      isLocked(category, option) ? option : { ...option, isSelected: false },
    ),
  }));

/** Selects in the new filter categories what was selected in `earlier`, as far as it is still there. */
export function keepSelection(categories: FilterCategory[], earlier: FilterCategory[]): FilterCategory[] {
  return categories.map((category) => {
    const before = earlier.find(({ key }) => key === category.key)?.options ?? [];
    const chosen = new Set(before.filter(({ isSelected }) => isSelected).map(({ value }) => value));
    return {
      ...category,
      options: category.options.map((option) => ({ ...option, isSelected: chosen.has(option.value) })),
    };
  });
}

/**
 * Applies the user's changes to newly loaded categories. The changes are what differs between `before` and
 * `changed`.
 */
export const carryChoices = (
  categories: FilterCategory[],
  before: FilterCategory[],
  changed: FilterCategory[],
): FilterCategory[] =>
  categories.map((category) => {
    const find = (others: FilterCategory[], option: FilterCategoryOption) =>
      others.find(({ key }) => key === category.key)?.options.find((other) => keyOf(other) === keyOf(option));
    const options = category.options.map((option) => {
      const now = find(changed, option);
      const earlier = find(before, option);
      if (!now || (now.isSelected === earlier?.isSelected && now.value === earlier.value)) return option;
      // The value of a custom period changes, too.
      return { ...option, isSelected: now.isSelected, value: now.value };
    });
    return { ...category, options };
  });

/** Searches all options, not only those that the last search has found. Selected options stay visible. */
export function searchOptions(category: FilterCategory, text: string): FilterCategory {
  const selected = category.options.filter(({ isSelected }) => isSelected);
  const allOptions = category.allOptions ?? category.options;
  const found = allOptions
    .filter(({ label }) => containsText(String(label), text))
    .map((option) => ({ ...option, isSelected: false }));
  return { ...category, allOptions, options: uniqueByValue([...selected, ...found]) };
}
