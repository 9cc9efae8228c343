import type { FilterCategory } from '../ui/filters/FilterCategory';

/** New categories with what was chosen before, as far as they still offer it. */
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
