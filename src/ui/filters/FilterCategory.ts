/** One option of a filter category. The panel passes on the fields that it does not read itself. */
export interface FilterCategoryOption {
  label: string;
  /** Tells options apart. */
  value: any;
  isSelected: boolean;
  id?: number | string | null;
  /** How many results have this value. */
  count?: number;
  isDisabled?: boolean;
  showInfoIfDisabled?: boolean;
  type?: string;
  /** The id of the option in the list of a user-defined field. */
  listItemId?: number;
  // Only for options that stand for a range.
  minValue?: number;
  maxValue?: number;
}

/** One group of choices in the filter panel. */
export interface FilterCategory {
  /** The field that the category filters by. */
  key: string;
  /** Its visible title. */
  fieldName: string;
  value?: number;
  options: FilterCategoryOption[];
  filterGroupTitle?: string;
  canSkipSort?: boolean;
  isGroupLevelMultiSelectionDisabled?: boolean;
  fieldType?: string;
  titleKey?: string;
  id?: string;
  label?: string;
  isHidden?: boolean;
  isNotAlowedToDeselect?: boolean;
  canShowGroupTitle?: boolean;
  filterGroupTitleInfo?: string;
  searchText?: string;
  allOptions?: FilterCategoryOption[];
  /** The id of the user-defined field that the category stands for. */
  fieldId?: number;
  isUDF?: boolean;
  isTimePeriod?: boolean;
}
