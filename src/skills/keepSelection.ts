import type { FilterCategory } from '../ui/filters/FilterCategory';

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
