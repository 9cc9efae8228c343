/** One choice of a filter category. The panel hands on what it does not read itself. */
export interface FilterCategoryOption {
  label: string;
  /** Tells options apart. */
  value: any;
  isSelected: boolean;
  id?: number | string | null;
  /** How many results carry it. */
  count?: number;
  isDisabled?: boolean;
  showInfoIfDisabled?: boolean;
  type?: string;
  /** Of a user-defined field's list. */
  listItemId?: number;
  // Of a range.
  minValue?: number;
  maxValue?: number;
}

/** One group of choices in the filter panel. */
export interface FilterCategory {
  /** What it filters on. */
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
  /** The user-defined field that it stands for. */
  fieldId?: number;
  isUDF?: boolean;
  isTimePeriod?: boolean;
}
