import { AppHelper } from '../core/AppHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { readNumber, readRecord, readRecords } from '../core/lib/readValues';
import type { User } from '../models/user/User';
import type { FilterCategory } from '../ui/filters/FilterCategory';
import { keyOf } from '../ui/filters/filterSelection';
import { LEADERBOARD_FILTER_TYPES } from '../ui/filters/leaderboardFilters';
import { leaderBoardDateFilterOptions, type Period } from './periods';
import type { UserDefinedField } from './requests';

/** How the leaderboard uses one of the organisation's fields. */
export interface LeaderboardField {
  fieldId: number;
  /** Offered as a filter. */
  displayed?: boolean;
  /** The ranking has only people who share the user's own value in this field. */
  defaultToUserValue?: boolean;
}

/** The organisation's settings for the leaderboard, with defaults for what is not set. */
export function getLeaderboardConfiguration() {
  const configuration = readRecord(AppHelper.getAppUser().getLeaderboardConfiguration());
  return {
    leaderboardFields: readRecords<LeaderboardField>(configuration.leaderboardFields),
    /** What a point is worth when it is redeemed. */
    conversionFactor: readNumber(configuration.redemptionConfig?.conversionFactor, 1),
    pointsTable: readRecord(configuration.pointsTable) as Record<string, number>,
  };
}

/** The position of the time periods among the filter categories. */
export const PERIODS = 1;
const MAX_UNCONFIGURED_FIELDS = 3;

/** The id of the list value that the person has in this field. */
function ownValueOf({ fieldName, allowedValues }: UserDefinedField, user: Pick<User, 'metaInformation'>) {
  const own = user.metaInformation?.[AppHelper.getFormattedFieldKey(fieldName)];
  return allowedValues?.find(({ listItemId }) => listItemId === Number(own || Number.NaN))?.listItemId;
}

function fieldCategory(
  field: UserDefinedField,
  position: number,
  use: LeaderboardField | undefined,
  user: Pick<User, 'metaInformation'>,
): FilterCategory {
  const own = use?.defaultToUserValue ? ownValueOf(field, user) : undefined;
  return {
    key: `field${field.fieldId}`,
    fieldName: field.fieldName,
    value: position + 1,
    options: (field.allowedValues ?? []).map(({ listItemId, listItemValue }) => ({
      value: listItemId,
      label: listItemValue,
      isSelected: listItemId === own,
      listItemId,
    })),
    filterGroupTitle: `${CurrentLanguage.Language.common.select} ${field.fieldName}`,
    fieldId: field.fieldId,
    isUDF: true,
    isHidden: !use?.displayed,
  };
}

/** The filter categories as they are at first: skills, time periods, and the organisation's own fields. */
export function getFilterCategories(
  fields: UserDefinedField[],
  leaderboardFields: LeaderboardField[],
  skills: { skillId?: number | null; name?: string | null }[],
  user: Pick<User, 'metaInformation'>,
): FilterCategory[] {
  const { common, filter, terms } = CurrentLanguage.Language;
  const skillsName = fillTerms(terms.conditionalSkillsFull);
  const rowOf = ({ fieldId }: UserDefinedField) => leaderboardFields.find((one) => one.fieldId === fieldId);
  const chosen =
    leaderboardFields.length > 0
      ? fields.filter((field) => rowOf(field)?.displayed || rowOf(field)?.defaultToUserValue)
      : fields.slice(0, MAX_UNCONFIGURED_FIELDS);
  return [
    {
      key: 'skills',
      fieldName: skillsName,
      value: 0,
      options: skills.map(({ skillId, name }) => ({
        value: skillId,
        label: name ?? '',
        id: skillId,
        isSelected: false,
      })),
      filterGroupTitle: `${common.select} ${skillsName}`,
      canShowGroupTitle: true,
      filterGroupTitleInfo: filter.filterGroupTitleInfo,
    },
    {
      key: 'timePeriod',
      fieldName: LEADERBOARD_FILTER_TYPES.TIME_PERIOD,
      value: 5,
      options: leaderBoardDateFilterOptions(true),
      isTimePeriod: true,
      isGroupLevelMultiSelectionDisabled: true,
      isNotAlowedToDeselect: true,
      canSkipSort: true,
    },
    ...chosen.map((field, position) => fieldCategory(field, position, rowOf(field), user)),
  ];
}

const selectedIn = ({ options }: FilterCategory) => options.filter(({ isSelected }) => isSelected);

export const getSelectedUDFsFilter = (categories: FilterCategory[]) =>
  categories.flatMap((category) => {
    const { fieldId } = category;
    const selected = selectedIn(category);
    if (fieldId === undefined || selected.length === 0) return [];
    const fieldValue = selected.map(({ listItemId }) => listItemId).join(', ');
    return [{ fieldId, fieldValue, isHidden: category.isHidden }];
  });

export const getSelectedSkillsIdFilter = (categories: FilterCategory[]): (number | string)[] =>
  categories
    .filter(({ isUDF, isTimePeriod }) => !isUDF && !isTimePeriod)
    .flatMap(selectedIn)
    .flatMap(({ id }) => id ?? []);

export const getFilterCountFromFilterCategories = (categories: FilterCategory[]): number =>
  categories.filter(({ isHidden }) => !isHidden).flatMap(selectedIn).length;

/** The chosen period. Undefined while skills are chosen: points by skill are counted for all time. */
export const getDateRange = (categories: FilterCategory[]): Period | undefined =>
  getSelectedSkillsIdFilter(categories).length > 0
    ? undefined
    : (categories[PERIODS]?.options.find(({ isSelected }) => isSelected) as Period | undefined);

const periodIn = (categories: FilterCategory[]) =>
  JSON.stringify(categories[PERIODS]?.options.find(({ isSelected }) => isSelected)?.value);

/** Whether another period was chosen that changes nothing, because skills are chosen as well. */
export const isPeriodIgnored = (applied: FilterCategory[], chosen: FilterCategory[]): boolean =>
  getSelectedSkillsIdFilter(chosen).length > 0 && periodIn(applied) !== periodIn(chosen);

export const selectPeriod = (categories: FilterCategory[], id: number | undefined): FilterCategory[] =>
  categories.map((category, index) =>
    index === PERIODS
      ? { ...category, options: category.options.map((one) => ({ ...one, isSelected: one.id === id })) }
      : category,
  );

/** The applied filters, with options that the newly loaded ones have in addition, such as a new skill. */
export const addNewOptions = (applied: FilterCategory[], loaded: FilterCategory[]): FilterCategory[] =>
  applied.map((category) => {
    const known = new Set(category.options.map(keyOf));
    const offered = loaded.find(({ key }) => key === category.key)?.options ?? [];
    return {
      ...category,
      options: [...category.options, ...offered.filter((one) => !known.has(keyOf(one)))],
    };
  });

/** Resets the filters, except the period and the hidden ones, which the organisation has set. */
export const resetFilters = (applied: FilterCategory[], cleared: FilterCategory[]): FilterCategory[] =>
  selectPeriod(
    cleared.map((category, index) => (category.isHidden ? applied[index] : category)),
    applied[PERIODS].options.find(({ isSelected }) => isSelected)?.id as number | undefined,
  );
