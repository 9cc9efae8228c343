import type { FilterCategory } from '../../ui/filters/FilterCategory';
import type { UserField, UserFieldFilter } from './requests';

/** The organisation's own fields as categories of the filter panel. */
export const getUDFFilterConfig = (fields: UserField[]): FilterCategory[] =>
  fields.map(({ fieldId, fieldName, allowedValues }) => ({
    key: String(fieldId),
    fieldId,
    fieldName,
    filterGroupTitle: `Select ${fieldName}`,
    options: (allowedValues ?? []).map(({ listItemId, listItemValue }, value) => ({
      value,
      label: listItemValue,
      listItemId,
      isSelected: false,
    })),
  }));

export const getSelectedUDFsFilter = (categories: FilterCategory[]): UserFieldFilter[] =>
  categories.flatMap(({ fieldId, options }) => {
    const chosen = options.filter(({ isSelected }) => isSelected);
    if (fieldId === undefined || chosen.length === 0) return [];
    const listItemIds = chosen.flatMap(({ listItemId }) => listItemId ?? []);
    return [{ fieldId, listItemIds, fieldType: 'List' as const }];
  });
