import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { UdfFieldTypes } from '../../profile/UdfFieldTypes';
import type { FilterCategory, FilterCategoryOption } from '../../ui/filters/FilterCategory';

/** A profile field as the organisation defines it. */
export interface FieldDefinition {
  fieldId: number;
  fieldName: string;
  fieldType?: string | number;
  allowedValues?: { listItemId: number; listItemValue: string }[] | null;
}

/** The values of one field that occur among the reportees. */
export interface OccurringValues {
  field_Id: number;
  filteredValues?: number[] | null;
}

interface ReporteeFilter {
  filterCount: number;
  canFetchPriorityCoaching: boolean;
  metrixRange: readonly [number | null, number | null];
  filteredUDFsByUser: { fieldId: number; fieldValue: string }[];
}

export const noReporteeFilter: ReporteeFilter = {
  filterCount: 0,
  canFetchPriorityCoaching: false,
  metrixRange: [null, null],
  filteredUDFsByUser: [],
};

const BY_KPI = 'byKPI';
const COACHING_PRIORITY = 'coachingPriority';

const option = (
  label: string,
  value: number,
  more?: Partial<FilterCategoryOption>,
): FilterCategoryOption => ({
  value,
  label,
  isSelected: false,
  ...more,
});

/** The fields with a list of values, limited to values that occur among the reportees. */
export const occurringFields = (
  definitions: readonly FieldDefinition[],
  values: readonly OccurringValues[],
): FieldDefinition[] =>
  values.flatMap(({ field_Id, filteredValues }) => {
    const field = definitions.find(
      ({ fieldId, fieldType }) => fieldId === field_Id && fieldType === UdfFieldTypes.LIST,
    );
    if (!field?.fieldName || !filteredValues) return [];
    const allowedValues = field.allowedValues?.filter(({ listItemId }) =>
      filteredValues.includes(listItemId),
    );
    return [{ ...field, allowedValues }];
  });

export function reporteeFilterCategories(fields: readonly FieldDefinition[]): FilterCategory[] {
  const { peopleAnalytics } = CurrentLanguage.Language;
  return [
    ...fields.map(({ fieldId, fieldName, allowedValues }, value) => ({
      key: String(fieldId),
      fieldId,
      fieldName,
      filterGroupTitle: fillTerms(peopleAnalytics.selectField, { field: fieldName }),
      value,
      isUDF: true,
      options: (allowedValues ?? []).map(({ listItemId, listItemValue }, index) =>
        option(listItemValue, index, { listItemId }),
      ),
    })),
    {
      key: BY_KPI,
      fieldName: peopleAnalytics.byKpi,
      filterGroupTitle: peopleAnalytics.selectKpiRange,
      value: fields.length,
      canSkipSort: true,
      options: [
        option(fillTerms(peopleAnalytics.belowTargetScore, { score: 7 }), 0, { minValue: 0, maxValue: 7 }),
        option(fillTerms(peopleAnalytics.belowScore, { score: 5 }), 1, { minValue: 0, maxValue: 5 }),
      ],
    },
    {
      key: COACHING_PRIORITY,
      fieldName: peopleAnalytics.byCoachingPriority,
      filterGroupTitle: peopleAnalytics.selectCoachingPriority,
      value: fields.length + 1,
      options: [option(peopleAnalytics.belowTarget, 0)],
    },
  ];
}

/** The chosen options as parameters of the request. */
export function readReporteeFilter(categories: readonly FilterCategory[]): ReporteeFilter {
  const chosen = categories.map(({ key, fieldId, options }) => ({
    key,
    fieldId,
    options: options.filter(({ isSelected }) => isSelected),
  }));
  const chosenIn = (key: string) => chosen.find((one) => one.key === key)?.options ?? [];
  const ranges = chosenIn(BY_KPI);
  return {
    filterCount: chosen.reduce((sum, { options }) => sum + options.length, 0),
    canFetchPriorityCoaching: chosenIn(COACHING_PRIORITY).length > 0,
    metrixRange: ranges.length ? [0, Math.max(...ranges.map(({ maxValue = 0 }) => maxValue))] : [null, null],
    filteredUDFsByUser: chosen.flatMap(({ fieldId, options }) =>
      fieldId === undefined || options.length === 0
        ? []
        : [{ fieldId, fieldValue: options.map(({ listItemId }) => listItemId).join(', ') }],
    ),
  };
}
