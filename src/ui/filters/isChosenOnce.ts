import type { FilterCategory } from './FilterCategory';

/** Whether the category itself allows one selected option only. */
export const isChosenOnce = (category: FilterCategory): boolean =>
  Boolean(category.isGroupLevelMultiSelectionDisabled);
